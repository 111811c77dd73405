using Engine.Animation;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The animations of popups. To open, the screen darkens and the panel grows; to close, the panel shrinks and the
/// screen becomes bright again. The panel is transparent for only a few frames, because its texts can't be read in
/// front of those behind it.
/// </summary>
public static class PopupAnimation
{
    const float ShowTime = .25f;
    const float HideTime = .2f;
    const float DimTime = .15f;
    const float FadeTime = .06f;

    /// <summary>
    /// Opacity of the panel in the first frame. It is above 0, so that the interface already waits for the panel's
    /// pictures.
    /// </summary>
    const float MinAlpha = .01f;

    static readonly Curve scaleCurve = new((0, .85f), (.65f, 1.04f), (1, 1));

    /// <summary>
    /// Adds the triggers "show" and "hide" to a state machine. A second "show" restarts the animation; "hide" also
    /// interrupts a popup that is still opening. The animations run on real time, because the game may be paused behind
    /// the popup.
    /// </summary>
    public static void Build(StateMachine stateMachine, Element dim, Element panel, Action? shown, Action hidden)
    {
        stateMachine.UsesUnscaledTime = true;
        panel.FadesAsOne = true;
        var show = stateMachine.AddTrigger("show");
        var hide = stateMachine.AddTrigger("hide");
        stateMachine.AddState("hidden", 0, _ => Show(dark: 0, alpha: 0, zoom: 1));
        var opening = stateMachine.AddState(
            "show",
            ShowTime,
            at =>
                Show(
                    Math.Min(1, at * ShowTime / DimTime),
                    Math.Clamp(at * ShowTime / FadeTime, MinAlpha, 1),
                    scaleCurve.ValueAt(at)
                )
        );
        opening.Entered = Input.IgnorePressesBriefly;
        if (shown != null)
        {
            opening.AddEvent(1, shown);
        }
        stateMachine.AddState("up");
        stateMachine
            .AddState("hide", HideTime, at => Show(1 - at, Math.Max(0, 1 - at * HideTime / FadeTime), 1 - .3f * at))
            .AddEvent(1, hidden);
        stateMachine.AddTransitionFromAny("show", show);
        stateMachine.AddTransitionAtEnd("show", "up");
        stateMachine.AddTransition("show", "hide", hide);
        stateMachine.AddTransition("up", "hide", hide);
        stateMachine.AddTransitionAtEnd("hide", "hidden");
        stateMachine.AddTransition("hidden", "hidden", hide); // so that a second click doesn't close the popup when it opens again

        void Show(float dark, float alpha, float zoom)
        {
            dim.Alpha = dark;
            panel.Alpha = alpha;
            panel.Scale = new(zoom);
            panel.Shown = alpha > 0;
            dim.Shown = dark > 0;
        }
    }
}
