using Engine.Animation;

namespace Strikora.Control;

/// <summary>Turns a player's head and chest towards his look target.</summary>
public sealed class PlayerIK : Component, IWatches
{
    public required Transform lookTarget;
    public float lookWeight = 1;

    public void Watch(Animator figure) =>
        figure.Gaze.Watch(Transform.ToLocal(lookTarget.Position) / Sheet.UnitsPerMetre, lookWeight);
}
