using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Passes on to the controller what happens to one state. The switches say how the first generation of controllers
/// treats the state; the second leaves them alone.
/// </summary>
public sealed class AnimatorDispatcher : StateBehaviour
{
    /// <summary>The clip moves the body while the state runs.</summary>
    public bool keepRootMotion;
    public bool blockInput;
    public bool pauseMovementUpdate;

    /// <summary>The body follows the curves of a <see cref="ProceduralAnimation"/>.</summary>
    public bool proceduralUpdate;
    public bool goalkeeperMode;

    IAnimatorDispatcherClient? _client;

    public override void Entered(Animator figure, State state, int layer)
    {
        _client ??= figure.Get<IAnimatorDispatcherClient>();
        _client?.AnimatorStateEntered(state.Hash, this);
    }

    public override void Updated(Animator figure, State state, int layer, float time) =>
        _client?.AnimatorStateUpdate(state.Hash, time, this);

    public override void Left(Animator figure, State state, int layer) =>
        _client?.AnimatorStateExited(state.Hash, this);
}
