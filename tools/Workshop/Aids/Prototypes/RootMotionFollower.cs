using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Moves a figure without a controller by the root motion of its clips.</summary>
sealed class RootMotionFollower : Component, IRootMotionReceiver
{
    public void ApplyRootMotion(Animator figure) => figure.RootMotion.ApplyTo(Transform);
}
