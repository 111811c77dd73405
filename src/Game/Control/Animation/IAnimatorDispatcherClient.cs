namespace Strikora.Control;

/// <summary>
/// Receives the beginning, progress and end of the animation states on its object. States are given as hashes of their
/// names.
/// </summary>
public interface IAnimatorDispatcherClient
{
    void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher);
    void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher);
    void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher);
}
