namespace Strikora.Control;

/// <summary>The ball is the keeper's while he holds it: his opponents leave him room to throw or kick it.</summary>
sealed class KeepersRoom(NewPlayerController man)
{
    /// <summary>How near an opponent may come to a goalkeeper with the ball in his hands.</summary>
    const float Room = 10;
    const float MuchTooNear = Room - 1.5f;

    bool makesRoom;

    /// <summary>From a goalkeeper who holds the ball to him, if he is an opponent.</summary>
    Vector3? FromKeeper =>
        Game.Instance is { IsPlaying: true }
        && Ball.Instance?.Owner is { Type: FieldObjectType.Goalkeeper, BallInHands: true } keeper
        && keeper.ParentTeam != man.Player.ParentTeam
            ? (man.Position - keeper.Position).Flat()
            : null;

    /// <summary>He runs at the keeper, and is as near as he may be.</summary>
    public bool IsReached =>
        FromKeeper is { } apart && apart.Length() < Room + 1 && Vector3.Dot(apart.Unit(), man.Turning.Wanted) < -.5f;

    /// <summary>Whoever stands much too near steps back until there is room again.</summary>
    public Vector3? StepBack()
    {
        var apart = man.Speed > Turning.LeastSpeed || man.IsDown ? null : FromKeeper;
        makesRoom = apart?.Length() < (makesRoom ? Room : MuchTooNear);
        return makesRoom ? apart?.Unit() : null;
    }

    /// <summary>Nobody runs through him.</summary>
    public Vector3 Around(Vector3 way) =>
        FromKeeper is { } apart && apart.Length() < Room
            ? way - apart.Unit() * MathF.Min(0, Vector3.Dot(way, apart.Unit()))
            : way;
}
