using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Moves a figure by the root motion of its clips, for figures that have no controller.</summary>
sealed class RootMotionFollower : Component, IRootMotionReceiver
{
    public void ApplyRootMotion(Animator figure) => figure.RootMotion.ApplyTo(Transform);
}
