namespace Strikora.Menu;

/// <summary>What the menu shows.</summary>
public enum MenuContext
{
    /// <summary>The home screen.</summary>
    None = 0,

    /// <summary>Only a place to return to: the open quick match is a <see cref="GameMode"/>.</summary>
    QuickMatch = 1,
    Pratcise = 2,
    Trophies = 3,
    UserProfile = 4,
    Settings = 5,
    Help = 6,

    /// <summary>The modes of the career.</summary>
    Career = 7,
    GameMode = 8,
    Shop = 9,
    Achievements = 10,
    Customization = 11,
    DailyQuests = 12,
}
