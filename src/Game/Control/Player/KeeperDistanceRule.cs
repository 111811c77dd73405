namespace Strikora.Control;

/// <summary>Keeps opponents away from a goalkeeper who holds the ball, so that he has room to throw or kick it.</summary>
sealed class KeeperDistanceRule(NewPlayerController controller)
{
    /// <summary>Distance in units that an opponent keeps from a goalkeeper with the ball in his hands.</summary>
    const float MinDistance = 10;
    const float TooCloseDistance = MinDistance - 1.5f;

    bool isSteppingBack;

    /// <summary>Vector to the player from an opposing goalkeeper who holds the ball; null if there is none.</summary>
    Vector3? OffsetFromKeeper =>
        Game.Instance is { IsPlaying: true }
        && Ball.Instance?.Owner is { Type: FieldObjectType.Goalkeeper, BallInHands: true } keeper
        && keeper.ParentTeam != controller.Player.ParentTeam
            ? (controller.Position - keeper.Position).Flat()
            : null;

    /// <summary>Whether the player runs at the goalkeeper and is already as near as he may be.</summary>
    public bool IsAtMinDistance =>
        OffsetFromKeeper is { } apart
        && apart.Length() < MinDistance + 1
        && Vector3.Dot(apart.Normalised(), controller.Turning.WantedDirection) < -.5f;

    /// <summary>
    /// Returns the direction in which a player who is much too near steps back, until there is room again.
    /// </summary>
    public Vector3? StepBackDirection()
    {
        var apart = controller.Speed > Turning.MinMovingSpeed || controller.IsDown ? null : OffsetFromKeeper;
        isSteppingBack = apart?.Length() < (isSteppingBack ? MinDistance : TooCloseDistance);
        return isSteppingBack ? apart?.Normalised() : null;
    }

    /// <summary>Removes the part of a movement that would bring the player nearer to the goalkeeper.</summary>
    public Vector3 AvoidKeeper(Vector3 movement) =>
        OffsetFromKeeper is { } apart && apart.Length() < MinDistance
            ? movement - apart.Normalised() * MathF.Min(0, Vector3.Dot(movement, apart.Normalised()))
            : movement;
}
