using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Moves a figure without a controller by the root motion of its clips.</summary>
sealed class RootMotion : Component, IMovedByClips
{
    public void MovedByClips(Animator figure) => figure.Travelled.ApplyTo(Transform);
}
