namespace Strikora.CareerLevels;

/// <summary>Colours the zones that show where the ball has to go.</summary>
static class GoalZones
{
    /// <summary>Shows the zone in green for a new attempt.</summary>
    public static void Light(this PratciseCheckpoint zone)
    {
        zone.GreenColors();
        zone.StopParticles();
    }

    public static void BurstOrRedden(this PratciseCheckpoint zone, bool success)
    {
        zone.ShowResult(success);
        if (success)
        {
            zone.PlayParticles();
        }
    }
}
