using Engine.Animation;

namespace Strikora.Workshop;

public enum CameraAnimationType
{
    Unknown = 0,
    Kickoff = 1,
}

public interface ICameraAnimatorDispatcherClient
{
    void AnimatorStateExited(int hash, CameraAnimatorDispatcher dispatcher);
}

/// <summary>Tells its client when an animation of the camera has ended.</summary>
public sealed class CameraAnimatorDispatcher : StateBehaviour
{
    public CameraAnimationType animationType;
    ICameraAnimatorDispatcherClient? _client;

    public override void Left(Animator figure, State state, int layer)
    {
        _client ??= figure.Get<ICameraAnimatorDispatcherClient>();
        _client?.AnimatorStateExited(state.Hash, this);
    }
}
