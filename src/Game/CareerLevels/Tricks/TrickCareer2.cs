namespace Strikora.CareerLevels;

/// <summary>Sprint through the zone, then carry the ball to the finish.</summary>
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
