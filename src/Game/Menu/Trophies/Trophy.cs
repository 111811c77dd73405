using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>One trophy of the trophy room: dark until it is won and claimed, then in its colours under a spotlight.</summary>
public sealed class Trophy : Component
{
    const float ClaimAnimationSeconds = .44f;
    const float RotationDegreesPerSecond = 10;
    const float SlideSeconds = .72f;
    const float SlideDistance = 1800;
    const float UnclaimedNameOpacity = .5f;

    public required TrophyDefinition definition;
    public required TrophyStand stand;
    public required TrophyFigure figure;

    /// <summary>Name of the trophy ("názov" is Slovak for name).</summary>
    public required Label nazov;
    public required Element padlock;
    public required Element twinkles;
    public required Button claimButton;

    EasedValue slide = new(0);

    /// <summary>Raised when the animation of the claimed trophy has ended.</summary>
    public event Action<Trophy>? Claimed;

    public bool IsCompleted { get; private set; }

    /// <summary>Whether the trophy is won, but not yet claimed.</summary>
    public bool CanBeClaimed => claimButton.Shown;

    public bool IsSliding => slide.IsMoving;

    protected override void OnWake()
    {
        figure.ModelName = definition.Mesh;
        claimButton.Clicked += Complete;
    }

    public void Setup(bool isWon, bool isSeen)
    {
        StopCoroutines();
        IsCompleted = isWon && isSeen;
        nazov.Text = definition.Title;
        claimButton.Shown = isWon && !isSeen;
        padlock.Shown = !isWon;
        twinkles.Shown = CanBeClaimed;
        Light(IsCompleted ? 1 : 0);
    }

    /// <summary>Slides the trophy in from the right.</summary>
    public void Open(float delay)
    {
        slide = new(SlideDistance);
        slide.AnimateTo(0, SlideSeconds, delay);
    }

    public void ForceOpen() => slide = new(0);

    protected override void OnUpdate()
    {
        slide.Advance(Time.UnscaledDelta);
        stand.SlideOffset = slide.Value;
        figure.DegreesPerSecond = IsCompleted && !slide.IsMoving ? RotationDegreesPerSecond : 0;

        // Each trophy has a camera of its own, which would cost too much for trophies out of sight.
        figure.View.Shown = stand.IsOnScreen;
    }

    void Complete()
    {
        Stage.Main.AnimateScreenChange();
        claimButton.Shown = false;
        AudioManager.Instance?.PlaySoundOfType(SoundType.TrophyComplete, 0);
        stand.Add(new Sparks(Colours.Reward, 320));
        Run(Claim());
    }

    IEnumerator<Wait> Claim()
    {
        for (float progress = 0; progress < 1; )
        {
            yield return Wait.NextFrame;
            progress = Math.Min(1, progress + Time.Delta / ClaimAnimationSeconds);
            Light(progress);
            figure.View.Scale = new(1 + .1f * Maths.Sin(progress * MathF.PI));
        }
        IsCompleted = true;
        twinkles.Shown = false;
        Claimed?.Invoke(this);
    }

    void Light(float brightness)
    {
        figure.ColourAmount = brightness;
        stand.Light = brightness;
        nazov.Colour = Colour.White.ScaleAlpha(Maths.Lerp(UnclaimedNameOpacity, 1, brightness));
    }
}
