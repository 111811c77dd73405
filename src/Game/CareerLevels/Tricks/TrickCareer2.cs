namespace Strikora.CareerLevels;

/// <summary>The player sprints through the zone, then carries the ball to the finish.</summary>
public sealed class TrickCareer2 : TrickCourse
{
    protected override bool PerformsTask => Player.Controller.IsSprinting;

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (BallIsDead)
        {
            Fail();
        }
    }
}
