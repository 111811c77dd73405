namespace Strikora.Stage;

/// <summary>Finds changes of the ball's path that no player and no object has caused.</summary>
sealed class Strays : PitchJudge
{
    /// <summary>
    /// Change of the ball's velocity in units per frame, about five metres per second. Grass and air slow down even the
    /// fastest ball by less.
    /// </summary>
    const float Limit = .25f;

    /// <summary>Gap in units within which a player may have touched the ball: the width of a hand.</summary>
    const float Reach = .3f;

    /// <summary>Units from the pitch's centre beyond which the ball may hit posts, nets and boards.</summary>
    const float Ends = Sheet.HalfLength - 1.5f;
    const float Sides = Sheet.HalfWidth + 2;

    public override string Kind => "strays";

    public override void Watch(Footage seen)
    {
        var ball = seen.Ball;
        float change = (ball.Step - ball.LastStep).Flat().Length();
        if (change < Limit || seen.IsCut || seen.WasCut || IsNearThings(ball.Now) || !Footage.Shows(ball.Now))
        {
            return;
        }
        var (man, gap) = seen
            .Men.Select(man => (Man: man, man.GapTo(ball.Earlier, ball.Now).Gap))
            .DefaultIfEmpty()
            .MinBy(one => one.Gap);
        if (man != null && gap > Reach && Begins(this, seen))
        {
            float metres = change / GameDriver.FrameSeconds / Sheet.UnitsPerMetre;
            Tell(
                seen,
                ball.Now,
                change,
                $"the ball changes its velocity by {metres:0} m/s, {Length(gap)} from {man.Name}, {man.Doing}"
            );
        }
    }

    /// <summary>Whether the ball may have hit an object. In levels a free ball may meet objects anywhere.</summary>
    static bool IsNearThings(Vector3 place) =>
        MathF.Abs(place.X) > Ends
        || MathF.Abs(place.Z) > Sides
        || (Game.Instance == null && Ball.Instance is not { HasOwner: true });
}
