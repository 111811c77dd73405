namespace Strikora.Stage;

/// <summary>The ball changes its way although nobody and nothing touches it.</summary>
sealed class Strays : PitchJudge
{
    /// <summary>In units a frame, some five metres a second. Grass and air take less from the fastest ball.</summary>
    const float Limit = .25f;

    /// <summary>A hand's breadth.</summary>
    const float Reach = .3f;

    /// <summary>Behind these are posts, nets and boards.</summary>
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
                $"the ball changes its way by {metres:0} m/s, {Length(gap)} from {man.Name}, {man.Doing}"
            );
        }
    }

    /// <summary>A level may have put anything into the way of a free ball.</summary>
    static bool IsNearThings(Vector3 place) =>
        MathF.Abs(place.X) > Ends
        || MathF.Abs(place.Z) > Sides
        || (Game.Instance == null && Ball.Instance is not { HasOwner: true });
}
