namespace Strikora.CareerLevels;

/// <summary>The two looks of a zone that marks where the ball has to go.</summary>
static class GoalZones
{
    /// <summary>Green and whole, for a new attempt.</summary>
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
