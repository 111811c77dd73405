namespace Strikora.Progression;

/// <summary>A stop on the map of one of the three cups.</summary>
public abstract class CupDefinition : BaseChallengeDefinition
{
    /// <summary>The scripted match that a match stop plays.</summary>
    public int MatchId { get; init; }

    /// <summary>The stop after which this one opens; 0 for none.</summary>
    public int PreviousNode { get; init; }
    public LevelSourceType SourceType { get; init; }

    public abstract CupNodeType NodeType { get; }
}
