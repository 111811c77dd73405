using Engine.Animation;

namespace Strikora.Control;

/// <summary>Turns a player's head and chest towards his look target.</summary>
public sealed class PlayerIK : Component, IWatches
{
    /// <summary>The point to look at. It moves along with the player.</summary>
    public required Transform lookTarget;
    public float lookWeight = 1;

    public void Watch(Animator figure) => figure.Gaze.Watch(lookTarget.LocalPosition / Sheet.UnitsPerMetre, lookWeight);
}
