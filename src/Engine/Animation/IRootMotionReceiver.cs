namespace Engine.Animation;

/// <summary>A component that applies an animator's root motion. Without one the figure stays in place.</summary>
public interface IRootMotionReceiver
{
    void ApplyRootMotion(Animator figure);
}
