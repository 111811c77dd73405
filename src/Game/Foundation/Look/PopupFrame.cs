using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>What all popups share: a modal canvas, the dimmed screen, a panel, and the way they come and go.</summary>
public sealed class PopupFrame
{
    readonly Shape dim;

    public PopupFrame(SceneObject owner, int order, Place place)
    {
        Canvas = new ScreenCanvas(owner, order) { Modal = true };
        dim = Canvas.Add(new Shape(Place.Fill(), Colours.Dim));
        Panel = Canvas.Add(new Panel(place));
    }

    public ScreenCanvas Canvas { get; }
    public Panel Panel { get; }

    /// <summary>Adds the state machine with the triggers "show" and "hide", which tells the popup's window when each has ended.</summary>
    public StateMachine Animate<TWindow>(Action<TWindow> hidden, Action<TWindow>? shown = null)
        where TWindow : class
    {
        var machine = new StateMachine();
        PopupMotion.Build(machine, dim, Panel, shown == null ? null : Panel.ToWindow(shown), Panel.ToWindow(hidden));
        return Canvas.Owner.Add(machine);
    }
}
