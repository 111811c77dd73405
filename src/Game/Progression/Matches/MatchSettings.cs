namespace Strikora.Progression;

/// <summary>The player's choices in the settings of a match.</summary>
public sealed record MatchSettings
{
    /// <summary>Number of the stadium, from 1.</summary>
    public int Stadium { get; init; } = 2;

    /// <summary>Number of the weather, or 0 for a random one.</summary>
    public int Weather { get; init; }

    /// <summary>Length of the match, from 0 (shortest).</summary>
    public int LengthIndex { get; init; }

    /// <summary>Id of the special mode, or 0 for a normal match.</summary>
    public int Mode { get; init; }
}
