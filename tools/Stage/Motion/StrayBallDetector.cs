namespace Strikora.Stage;

/// <summary>Finds changes of the ball's path that no player and no object has caused.</summary>
sealed class StrayBallDetector : PitchDetector
{
    /// <summary>
    /// Change of the ball's velocity that needs a cause, in units per frame: about five metres per second. Grass and air
    /// slow down even the fastest ball by less.
    /// </summary>
    const float MinVelocityChange = .25f;

    /// <summary>Gap in units within which a player may have touched the ball: the width of a hand.</summary>
    const float MaxTouchGap = .3f;

    /// <summary>Units from the pitch's centre beyond which the ball may hit posts, nets and boards.</summary>
    const float MaxXWithoutObjects = PitchDimensions.HalfLength - 1.5f;
    const float MaxZWithoutObjects = PitchDimensions.HalfWidth + 2;

    public override string FindingKind => "strays";

    public override void Watch(PitchHistory history)
    {
        var ball = history.Ball;
        float change = (ball.Step - ball.LastStep).Flat().Length();
        if (
            change < MinVelocityChange
            || history.IsCutNow
            || history.WasCutLastFrame
            || IsNearObjects(ball.Now)
            || !PitchHistory.IsInPicture(ball.Now)
        )
        {
            return;
        }
        var (man, gap) = history
            .Players.Select(man => (Man: man, man.MeasureGapToBall(ball.SecondLast, ball.Now).Gap))
            .DefaultIfEmpty()
            .MinBy(one => one.Gap);
        if (man != null && gap > MaxTouchGap && IsNew(this, history))
        {
            float metres = change / GameDriver.FrameSeconds / PitchDimensions.UnitsPerMetre;
            Report(
                history,
                ball.Now,
                change,
                $"the ball changes its velocity by {metres:0} m/s, {FormatCentimetres(gap)} from {man.Name}, {man.StateNames}"
            );
        }
    }

    /// <summary>Whether the ball may have hit an object. In levels a free ball may meet objects anywhere.</summary>
    static bool IsNearObjects(Vector3 position) =>
        MathF.Abs(position.X) > MaxXWithoutObjects
        || MathF.Abs(position.Z) > MaxZWithoutObjects
        || (Game.Instance == null && Ball.Instance is not { HasOwner: true });
}
