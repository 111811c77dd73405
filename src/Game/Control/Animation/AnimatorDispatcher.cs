using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Tells the player's controller when an animation state begins, plays and ends. Only the older controllers
/// (`FirstGeneration`) read the fields.
/// </summary>
public sealed class AnimatorDispatcher : StateBehaviour
{
    /// <summary>Whether the clip moves the body while the state plays.</summary>
    public bool keepRootMotion;
    public bool blockInput;
    public bool pauseMovementUpdate;

    /// <summary>Whether the body follows the curves of a <see cref="ProceduralAnimation"/>.</summary>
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
