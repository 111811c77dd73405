namespace Strikora.Control;

// The ball is the keeper's while he holds it: his opponents leave him room to throw or kick it.
partial class NewPlayerController
{
    /// <summary>How near an opponent may come to a goalkeeper with the ball in his hands.</summary>
    const float KeepersRoom = 10;

    bool _makesRoom;

    /// <summary>From a goalkeeper who holds the ball to him, if he is an opponent.</summary>
    Vector3? FromHoldingKeeper =>
        Match is { IsPlaying: true }
        && _ball.Alive()?.Owner is { Type: FieldObjectType.Goalkeeper, BallInHands: true } keeper
        && keeper.ParentTeam != _player.ParentTeam
            ? (Position - keeper.Position).Flat()
            : null;

    /// <summary>He would run on the spot.</summary>
    bool RunsAtHoldingKeeper =>
        FromHoldingKeeper is { } apart
        && apart.Length() < KeepersRoom + 1
        && Vector3.Dot(apart.Unit(), _desiredDir) < -.5f;

    /// <summary>Whoever stands much too near steps back until there is room again.</summary>
    Vector3? StepAwayFromKeeper()
    {
        const float muchTooNear = KeepersRoom - 1.5f;
        var apart = _speed > LeastTurningSpeed || IsDown ? null : FromHoldingKeeper;
        _makesRoom = apart?.Length() < (_makesRoom ? KeepersRoom : muchTooNear);
        return _makesRoom ? apart?.Unit() : null;
    }

    /// <summary>Nobody runs through him.</summary>
    Vector3 AroundKeeper(Vector3 way) =>
        FromHoldingKeeper is { } apart && apart.Length() < KeepersRoom
            ? way - apart.Unit() * MathF.Min(0, Vector3.Dot(way, apart.Unit()))
            : way;
}
