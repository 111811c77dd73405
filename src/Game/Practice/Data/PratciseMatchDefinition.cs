namespace Strikora.Practice;

/// <summary>A match that begins in the middle of its story.</summary>
public sealed class PratciseMatchDefinition
{
    public int Id { get; init; }

    /// <summary>The minute; 90 and above is a shoot-out and nothing else.</summary>
    public int StartTime { get; init; }

    /// <summary>How long it lasts, 1 to 5; 0 leaves it as it is.</summary>
    public int GameTimeMult { get; init; }
    public int HomeScore { get; init; }
    public int AwayScore { get; init; }
    public int HomeTeam { get; init; }
    public int AwayTeam { get; init; }

    /// <summary>The opponent when the user himself plays as the one above.</summary>
    public int AwayTeamAlt { get; init; }

    /// <summary>0 leaves it to chance, 1 is sunny, 2 rain and 3 snow.</summary>
    public int WeatherId { get; init; }
}
