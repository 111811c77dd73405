using Engine.Interface;

namespace Strikora.Practice;

/// <summary>The pulsing prompt while the host waits for a tap.</summary>
public sealed class PratciseTapToContinue : Component
{
    const float Growth = .1f;

    public required Canvas canvas;
    public required Element effectTr;
    public required Label text;

    float timer;

    protected override void OnWake() => effectTr.Add(Foundation.Look.ActionHint.Accept);

    public void CanvasActive(bool active, bool beginsPlay)
    {
        canvas.Shown = active;
        text.Text = Loc.Get(beginsPlay ? "tap_play" : "tap_continue");
        timer = 0;
    }

    protected override void OnUpdate()
    {
        timer += 2 * Time.Delta;
        effectTr.Zoom = new(1 + Growth * Maths.PingPong(timer, 1));
    }
}
