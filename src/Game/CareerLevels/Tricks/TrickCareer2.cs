namespace Strikora.CareerLevels;

/// <summary>The player sprints through the zone, then carries the ball to the finish.</summary>
public sealed class TrickCareer2 : TrickCourse
{
    protected override bool IsPerformingTask => Player.Controller.IsSprinting;

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        if (IsLooseBallAtRest)
        {
            Fail();
        }
    }
}
