namespace Strikora.Content;

/// <summary>What the layouts that lie over the pitch share.</summary>
static class MatchOverlay
{
    /// <summary>Canvas units for each unit in which the clock and the power meter are measured.</summary>
    public const float Unit = 1.5f;

    // On which side of the middle each team's things stand.
    public const int Home = -1;
    public const int Away = 1;
}
