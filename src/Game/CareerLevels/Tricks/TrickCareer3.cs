namespace Strikora.CareerLevels;

/// <summary>Sprint through the first zone, and score from the second.</summary>
public sealed class TrickCareer3 : TrickShot
{
    /// <summary>He has carried the ball into the shooting zone and not out again.</summary>
    bool shootCheck;

    protected override bool PerformsTask => Player.Controller.IsSprinting;
    protected override bool MayShoot => shootCheck;

    protected override void ResetAttempt(bool first)
    {
        base.ResetAttempt(first);
        shootCheck = false;
    }

    protected override void Entered(PratciseCheckpoint zone)
    {
        if (zone.IntData == LastZone && Player.HasBall)
        {
            shootCheck = true;
            zone.GreenColors();
        }
    }

    protected override void Left(PratciseCheckpoint zone)
    {
        if (zone.IntData == LastZone && Player.HasBall)
        {
            shootCheck = false;
            zone.WhiteColors();
        }
    }
}
