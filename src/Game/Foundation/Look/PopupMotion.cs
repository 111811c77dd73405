using Engine.Animation;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// How popups come and go: the screen darkens, the panel springs in; then that shrinks away, and the screen lights up. The
/// panel is half transparent for some frames only, since its texts and those behind it can't be read through each other.
/// </summary>
public static class PopupMotion
{
    const float ShowTime = .25f;
    const float HideTime = .2f;
    const float DimTime = .15f;
    const float FadeTime = .06f;

    /// <summary>From the first picture on, so that the popup comes when all pictures on it are there, and not without them.</summary>
    const float LeastAlpha = .01f;

    static readonly Curve zoomCurve = new((0, .85f), (.65f, 1.04f), (1, 1));

    /// <summary>
    /// Gives a machine the triggers "show" and "hide". A second "show" plays again; "hide" also interrupts a popup that
    /// is still coming. They run on real time, since the game may be paused behind them.
    /// </summary>
    public static void Build(StateMachine machine, Element dim, Element panel, Action? shown, Action hidden)
    {
        machine.Unscaled = true;
        panel.FadesAsOne = true;
        var show = machine.Trigger("show");
        var hide = machine.Trigger("hide");
        machine.State("hidden", 0, _ => Show(dark: 0, alpha: 0, zoom: 1));
        var coming = machine.State(
            "show",
            ShowTime,
            at =>
                Show(
                    Math.Min(1, at * ShowTime / DimTime),
                    Math.Clamp(at * ShowTime / FadeTime, LeastAlpha, 1),
                    zoomCurve.At(at)
                )
        );
        coming.Entered = Input.Interrupt;
        if (shown != null)
        {
            coming.Call(1, shown);
        }
        machine.State("up");
        machine
            .State("hide", HideTime, at => Show(1 - at, Math.Max(0, 1 - at * HideTime / FadeTime), 1 - .3f * at))
            .Call(1, hidden);
        machine.FromAny("show", show);
        machine.End("show", "up");
        machine.Go("show", "hide", hide);
        machine.Go("up", "hide", hide);
        machine.End("hide", "hidden");
        machine.Go("hidden", "hidden", hide); // a second tap on its button must not close the popup when it comes next

        void Show(float dark, float alpha, float zoom)
        {
            dim.Alpha = dark;
            panel.Alpha = alpha;
            panel.Zoom = new(zoom);
            panel.Shown = alpha > 0;
            dim.Shown = dark > 0;
        }
    }
}
