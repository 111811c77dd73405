using Engine.Animation;

namespace Strikora.Control;

/// <summary>Turns a player's head and chest towards his look target.</summary>
public sealed class PlayerIK : Component, ILookAtProvider
{
    /// <summary>The point to look at. It moves along with the player.</summary>
    public required Transform lookTarget;
    public float lookWeight = 1;

    public void UpdateLookAt(Animator figure) =>
        figure.Gaze.SetTarget(lookTarget.LocalPosition / PitchDimensions.UnitsPerMetre, lookWeight);
}
