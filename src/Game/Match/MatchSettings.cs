namespace Strikora.Match;

/// <summary>What the arrows of the match settings choose.</summary>
public sealed record MatchSettings
{
    /// <summary>Counted from 1.</summary>
    public int Stadium { get; init; } = 2;

    /// <summary>0 leaves it to chance.</summary>
    public int Weather { get; init; }

    /// <summary>Its place among the lengths.</summary>
    public int Length { get; init; }

    /// <summary>0 is the classic one.</summary>
    public int Mode { get; init; }
}
