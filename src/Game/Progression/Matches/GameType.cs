namespace Strikora.Progression;

/// <summary>The kind of game that is being played. Save files and data contain these numbers.</summary>
public enum GameType
{
    Unknown = 0,
    QuickMatch = 1,
    Season = 2,
    Tournament = 3,
    Pratcise = 4,
    DailyChallenge = 5,
    Copa = 6,
    LoC = 7,
    Euro = 8,
}
