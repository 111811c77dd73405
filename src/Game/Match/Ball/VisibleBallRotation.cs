namespace Strikora.Match;

/// <summary>
/// Rotation of the visible ball. On the grass it rolls as far as it moves. In the air and in hands it rotates like the
/// actual ball.
/// </summary>
sealed class VisibleBallRotation
{
    /// <summary>Max height in units above the grass at which a hopping ball goes on rolling.</summary>
    const float MaxRollHeight = .1f;

    /// <summary>
    /// Movement within a frame, in units, from which the ball has been put somewhere else and doesn't roll.
    /// </summary>
    const float TeleportDistance = 3;

    Vector3 previousPosition;
    Quaternion actualRotation = Quaternion.Identity;

    public Quaternion Rotation { get; private set; } = Quaternion.Identity;

    /// <param name="position">Centre of the visible ball.</param>
    public void UpdateRotation(Vector3 position, Quaternion newActualRotation)
    {
        var movement = (position - previousPosition).Flat();
        var rotationChange = newActualRotation * Quaternion.Conjugate(actualRotation);
        (previousPosition, actualRotation) = (position, newActualRotation);
        float length = movement.Length();
        if (position.Y > PitchDimensions.VisibleBallRadius + MaxRollHeight || length > TeleportDistance)
        {
            Rotation = Quaternion.Normalize(rotationChange * Rotation);
        }
        else if (length > 0)
        {
            float angle = length / PitchDimensions.VisibleBallRadius * Maths.ToDegrees;
            Rotation = Quaternion.Normalize(Maths.Rotation(angle, new Vector3(movement.Z, 0, -movement.X)) * Rotation);
        }
    }
}
