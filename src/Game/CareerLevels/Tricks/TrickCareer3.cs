namespace Strikora.CareerLevels;

/// <summary>The player sprints through the first zone and scores from the second.</summary>
public sealed class TrickCareer3 : TrickShot
{
    /// <summary>Whether the player has carried the ball into the shooting zone and is still there.</summary>
    bool shootCheck;

    protected override bool IsPerformingTask => Player.Controller.IsSprinting;
    protected override bool MayShoot => shootCheck;

    protected override void ResetAttempt(bool first)
    {
        base.ResetAttempt(first);
        shootCheck = false;
    }

    protected override void OnZoneEntered(PratciseCheckpoint zone)
    {
        if (zone.IntData == LastZoneCode && Player.HasBall)
        {
            shootCheck = true;
            zone.GreenColors();
        }
    }

    protected override void OnZoneLeft(PratciseCheckpoint zone)
    {
        if (zone.IntData == LastZoneCode && Player.HasBall)
        {
            shootCheck = false;
            zone.WhiteColors();
        }
    }
}
