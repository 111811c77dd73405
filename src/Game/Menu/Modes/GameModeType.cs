namespace Strikora.Menu;

/// <summary>The modes of the game, each of which has a screen.</summary>
public enum GameModeType
{
    Unknown = 0,
    Career_Basics = 1,
    DailyChallenges = 2,
    Copa = 3,
    LOC = 4,
    Euro = 5,
    Debug = 6,
    Season = 7,
    Tournament = 8,
    QuickMatch = 9,
}
