namespace Strikora.Menu;

/// <summary>The screens of the menu, of which one is open at a time.</summary>
public enum MenuContext
{
    /// <summary>The home screen.</summary>
    None = 0,

    /// <summary>
    /// The quick match as a screen to return to. While the quick match is open, the context is <see cref="GameMode"/>.
    /// </summary>
    QuickMatch = 1,
    Pratcise = 2,
    Trophies = 3,
    UserProfile = 4,
    Settings = 5,
    Help = 6,

    /// <summary>The list of the career's modes.</summary>
    Career = 7,
    GameMode = 8,
    Shop = 9,
    Achievements = 10,
    Customization = 11,
    DailyQuests = 12,
}
