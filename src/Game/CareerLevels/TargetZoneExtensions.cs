namespace Strikora.CareerLevels;

/// <summary>Colours the zones that show the user where to shoot.</summary>
static class TargetZoneExtensions
{
    /// <summary>Shows the zone in green for a new attempt.</summary>
    public static void ShowAsTarget(this PratciseCheckpoint zone)
    {
        zone.GreenColors();
        zone.StopParticles();
    }

    public static void ShowShotResult(this PratciseCheckpoint zone, bool success)
    {
        zone.ShowResult(success);
        if (success)
        {
            zone.PlayParticles();
        }
    }
}
