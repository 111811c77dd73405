using Engine.Interface;

namespace Strikora.Practice;

/// <summary>The pulsing prompt that is shown while a level waits for a tap.</summary>
public sealed class PratciseTapToContinue : Component
{
    const float PulseGrowthFraction = .1f;

    public required Canvas canvas;
    public required Element effectTr;
    public required Label text;

    float timer;
    EasedValue shown = new(0);

    public void CanvasActive(bool active, bool beginsPlay)
    {
        shown.AnimateTo(active ? 1 : 0, AnimationTiming.ReleaseSeconds);
        if (active)
        {
            canvas.Shown = true;
            text.Text = Loc.Get(beginsPlay ? "tap_play" : "tap_continue");
            timer = 0;
        }
    }

    protected override void OnUpdate()
    {
        shown.Advance(Time.UnscaledDelta);
        canvas.Alpha = shown.Value;
        canvas.Shown = canvas.Alpha > 0 || shown.IsMoving;
        timer += 2 * Time.Delta;
        effectTr.Scale = new(1 + PulseGrowthFraction * Maths.SmoothPingPong(timer, 1));
    }
}
