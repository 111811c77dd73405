namespace Strikora.Control;

/// <summary>Hears which states the figure on its object enters, plays and leaves. States come as the hashes of their names.</summary>
public interface IAnimatorDispatcherClient
{
    void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher);
    void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher);
    void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher);
}
