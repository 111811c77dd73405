namespace Strikora.Content;

/// <summary>What the layouts that lie over the pitch share.</summary>
static class MatchOverlay
{
    /// <summary>The clock, the meter and the bars count in units of a smaller picture.</summary>
    public const float Unit = 1.5f;
}
