namespace Strikora.Foundation;

/// <summary>What is being played. The numbers stand in save files and data.</summary>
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
