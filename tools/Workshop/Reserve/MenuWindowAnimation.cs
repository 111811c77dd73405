using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Tells a window that its opening or closing animation has ended.</summary>
public sealed class MenuWindowAnimation
{
    readonly MenuWindowAnimationType animationType;
    MenuWindow? _m;

    MenuWindowAnimation(MachineState state, SceneObject owner, MenuWindowAnimationType type)
    {
        animationType = type;
        state.Entered += () => _m ??= owner.Get<MenuWindow>();
        state.Left += () => _m?.AnimationFinished(animationType);
    }

    /// <summary>
    /// Adds the states for opening and closing to a state machine. The callback <c>move</c> receives the position, from
    /// 0 for open to 1 for closed.
    /// </summary>
    public static void Build(StateMachine machine, SceneObject owner, Action<float> move)
    {
        machine.Unscaled = true;
        var closed = machine.Flag(MenuWindow.ClosedFlag);
        machine.State("open", 0, _ => move(0));
        machine.State("closed", 0, _ => move(1));
        _ = new MenuWindowAnimation(
            machine.State("closing", Pace.Arrival, at => move(Pace.EaseOut(at))),
            owner,
            MenuWindowAnimationType.Close
        );
        _ = new MenuWindowAnimation(
            machine.State("opening", Pace.Arrival, at => move(1 - Pace.EaseOut(at))),
            owner,
            MenuWindowAnimationType.Open
        );
        machine.Go("open", "closing", closed);
        machine.End("closing", "closed");
        machine.Go("closed", "opening", !closed);
        machine.End("opening", "open");
    }
}
