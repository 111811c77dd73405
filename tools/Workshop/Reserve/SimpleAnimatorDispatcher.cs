using Engine.Animation;

namespace Strikora.Workshop;

public interface ISimpleAnimatorDispatcherClient
{
    void AnimatorStateEntered(int hash);
    void AnimatorStateExited(int hash);
}

/// <summary>Tells its client when an animation state begins and when it ends.</summary>
public sealed class SimpleAnimatorDispatcher : StateBehaviour
{
    ISimpleAnimatorDispatcherClient? _client;

    public override void Entered(Animator figure, State state, int layer)
    {
        _client ??= figure.Get<ISimpleAnimatorDispatcherClient>();
        _client?.AnimatorStateEntered(state.Hash);
    }

    public override void Left(Animator figure, State state, int layer) => _client?.AnimatorStateExited(state.Hash);
}
