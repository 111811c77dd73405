using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>
/// The parts that all popups share: a modal canvas that dims the screen, a panel, and the animations for opening and
/// closing.
/// </summary>
public sealed class PopupFrame
{
    readonly Shape dimming;

    public PopupFrame(SceneObject owner, int order, Place place)
    {
        Canvas = new ScreenCanvas(owner, order) { Modal = true };
        dimming = Canvas.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        Panel = Canvas.Add(new Panel(place));
    }

    public ScreenCanvas Canvas { get; }
    public Panel Panel { get; }

    /// <summary>
    /// Adds the state machine with the triggers "show" and "hide". It calls methods of the popup's window when each
    /// animation has ended.
    /// </summary>
    public StateMachine AddStateMachine<TWindow>(Action<TWindow> onHidden, Action<TWindow>? onShown = null)
        where TWindow : class
    {
        var machine = new StateMachine();
        PopupAnimation.Build(
            machine,
            dimming,
            Panel,
            onShown == null ? null : Panel.MakeWindowAction(onShown),
            Panel.MakeWindowAction(onHidden)
        );
        return Canvas.Owner.Add(machine);
    }
}
