namespace Strikora.Control;

/// <summary>
/// Keeps opponents away from a goalkeeper who holds the ball, so that he has room to throw or kick it.
/// </summary>
sealed class KeepersRoom(NewPlayerController man)
{
    /// <summary>Distance in units that an opponent keeps from a goalkeeper with the ball in his hands.</summary>
    const float Room = 10;
    const float MuchTooNear = Room - 1.5f;

    bool makesRoom;

    /// <summary>Vector to the player from an opposing goalkeeper who holds the ball; null if there is none.</summary>
    Vector3? FromKeeper =>
        Game.Instance is { IsPlaying: true }
        && Ball.Instance?.Owner is { Type: FieldObjectType.Goalkeeper, BallInHands: true } keeper
        && keeper.ParentTeam != man.Player.ParentTeam
            ? (man.Position - keeper.Position).Flat()
            : null;

    /// <summary>Whether the player runs at the goalkeeper and is already as near as he may be.</summary>
    public bool IsReached =>
        FromKeeper is { } apart && apart.Length() < Room + 1 && Vector3.Dot(apart.Unit(), man.Turning.Wanted) < -.5f;

    /// <summary>
    /// Returns the direction in which a player who is much too near steps back, until there is room again.
    /// </summary>
    public Vector3? StepBack()
    {
        var apart = man.Speed > Turning.LeastSpeed || man.IsDown ? null : FromKeeper;
        makesRoom = apart?.Length() < (makesRoom ? Room : MuchTooNear);
        return makesRoom ? apart?.Unit() : null;
    }

    /// <summary>Removes the part of a movement that would bring the player nearer to the goalkeeper.</summary>
    public Vector3 Around(Vector3 way) =>
        FromKeeper is { } apart && apart.Length() < Room
            ? way - apart.Unit() * MathF.Min(0, Vector3.Dot(way, apart.Unit()))
            : way;
}
