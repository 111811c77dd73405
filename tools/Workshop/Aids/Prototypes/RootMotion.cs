using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>Lets a figure without a controller go where his clips take him.</summary>
sealed class RootMotion : Component, IMovedByClips
{
    public void MovedByClips(Animator figure) => figure.Travelled.ApplyTo(Transform);
}
