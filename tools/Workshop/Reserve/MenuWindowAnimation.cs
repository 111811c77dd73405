using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Tells a window that its opening or closing animation has ended.</summary>
public sealed class MenuWindowAnimation
{
    readonly MenuWindowAnimationType animationType;
    MenuWindow? _m;

    MenuWindowAnimation(StateMachineState state, SceneObject owner, MenuWindowAnimationType type)
    {
        animationType = type;
        state.Entered += () => _m ??= owner.Get<MenuWindow>();
        state.Exited += () => _m?.AnimationFinished(animationType);
    }

    /// <summary>
    /// Adds the states for opening and closing to a state machine. The callback <c>move</c> receives the position, from
    /// 0 for open to 1 for closed.
    /// </summary>
    public static void Build(StateMachine machine, SceneObject owner, Action<float> move)
    {
        machine.UsesUnscaledTime = true;
        var closed = machine.AddFlag(MenuWindow.ClosedFlag);
        machine.AddState("open", 0, _ => move(0));
        machine.AddState("closed", 0, _ => move(1));
        _ = new MenuWindowAnimation(
            machine.AddState("closing", AnimationTiming.SlideInSeconds, at => move(AnimationTiming.EaseOut(at))),
            owner,
            MenuWindowAnimationType.Close
        );
        _ = new MenuWindowAnimation(
            machine.AddState("opening", AnimationTiming.SlideInSeconds, at => move(1 - AnimationTiming.EaseOut(at))),
            owner,
            MenuWindowAnimationType.Open
        );
        machine.AddTransition("open", "closing", closed);
        machine.AddTransitionAtEnd("closing", "closed");
        machine.AddTransition("closed", "opening", !closed);
        machine.AddTransitionAtEnd("opening", "open");
    }
}
