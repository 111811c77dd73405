using Engine.Animation;
using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The animations of popups: the screen darkens while the panel grows, and the reverse when the popup closes. The panel
/// fades in quickly, because its texts can't be read while others show through.
/// </summary>
public static class PopupAnimation
{
    const float ShowSeconds = .25f;
    const float HideSeconds = .2f;
    const float DimSeconds = .15f;
    const float FadeSeconds = .06f;

    /// <summary>
    /// Opacity of the panel in the first frame. If it were 0, the panel would count as hidden, and nothing would wait for
    /// its pictures.
    /// </summary>
    const float FirstFrameOpacity = .01f;

    static readonly Curve scaleCurve = new((0, .85f), (.65f, 1.04f), (1, 1));

    /// <summary>
    /// Adds the triggers "show" and "hide" to a state machine. A second "show" restarts the animation; "hide" also
    /// interrupts a popup that is still opening. The animations run on real time, because the game may be paused behind
    /// the popup.
    /// </summary>
    public static void Build(
        StateMachine stateMachine,
        Element dimming,
        Element panel,
        Action? onShown,
        Action onHidden
    )
    {
        stateMachine.UsesUnscaledTime = true;
        panel.FadesAsOne = true;
        var show = stateMachine.AddTrigger("show");
        var hide = stateMachine.AddTrigger("hide");
        stateMachine.AddState("hidden", 0, _ => Show(dark: 0, alpha: 0, zoom: 1));
        var opening = stateMachine.AddState(
            "show",
            ShowSeconds,
            at =>
                Show(
                    Math.Min(1, at * ShowSeconds / DimSeconds),
                    Math.Clamp(at * ShowSeconds / FadeSeconds, FirstFrameOpacity, 1),
                    scaleCurve.ValueAt(at)
                )
        );
        opening.Entered = Input.IgnorePressesBriefly;
        if (onShown != null)
        {
            opening.AddEvent(1, onShown);
        }
        stateMachine.AddState("up");
        stateMachine
            .AddState(
                "hide",
                HideSeconds,
                at => Show(1 - at, Math.Max(0, 1 - at * HideSeconds / FadeSeconds), 1 - .3f * at)
            )
            .AddEvent(1, onHidden);
        stateMachine.AddTransitionFromAny("show", show);
        stateMachine.AddTransitionAtEnd("show", "up");
        stateMachine.AddTransition("show", "hide", hide);
        stateMachine.AddTransition("up", "hide", hide);
        stateMachine.AddTransitionAtEnd("hide", "hidden");
        stateMachine.AddTransition("hidden", "hidden", hide); // consumes the second click of a double click, which would close the popup when it opens again

        void Show(float dark, float alpha, float zoom)
        {
            dimming.Alpha = dark;
            panel.Alpha = alpha;
            panel.Scale = new(zoom);
            panel.Shown = alpha > 0;
            dimming.Shown = dark > 0;
        }
    }
}
