namespace Strikora.Progression;

public enum AchievementCategoryType
{
    General = 0,
    Basics = 1,
    DailyChallenges = 2,
    Copa = 3,

    /// <summary>The league of champions, elsewhere called LoC.</summary>
    Champions = 4,
    Euro = 5,
    QuickMatch = 6,
    Tournament = 7,
    Season = 8,
    TeamManagement = 9,
}
