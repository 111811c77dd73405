using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Three gradients that move back and forth across a button, and two lines that pulse at its edges.</summary>
sealed class GradientButtonEffect : GameWindowChild
{
    const float SweepsPerSecond = .25f;

    public required Image leftEffect;
    public required Image rightEffect;
    public required Image middleEffect;
    public required Element glowTop;
    public required Element glowBottom;

    MovingGradient[] gradients = [];
    float timeDelta;
    bool isReverse;
    bool isActive = true;

    public void SetIsActive(bool active)
    {
        isActive = active;
        leftEffect.Shown = active;
        rightEffect.Shown = active;
        middleEffect.Shown = active;
    }

    protected override void OnStart() =>
        gradients = [new(leftEffect, endXSign: 1), new(rightEffect, endXSign: -1), new(middleEffect, endXSign: 1)];

    protected override void OnUpdate()
    {
        if (!isActive)
        {
            return;
        }
        float end = isReverse ? 0 : 1;
        timeDelta = Maths.MoveTowards(timeDelta, end, SweepsPerSecond * Time.UnscaledDelta);
        if (timeDelta == end)
        {
            isReverse = !isReverse;
        }
        foreach (var sweep in gradients)
        {
            sweep.SetProgress(timeDelta);
        }
        glowTop.Alpha = Maths.PingPong((float)Time.UnscaledNow, 1);
        glowBottom.Alpha = glowTop.Alpha;
    }

    sealed class MovingGradient(Image image, int endXSign)
    {
        readonly float startX = image.Position.X;
        readonly float startAlpha = image.Alpha;

        public void SetProgress(float progress)
        {
            image.MoveTo(Maths.Lerp(startX, endXSign * MathF.Abs(startX), progress));
            image.Alpha = startAlpha * 2 * Maths.PingPong(progress, .5f);
        }
    }
}
