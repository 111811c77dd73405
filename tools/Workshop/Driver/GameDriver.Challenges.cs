using Engine.Interface;
using Strikora.CareerScreens;

namespace Strikora.Workshop;

// Navigation through the daily challenges.
partial class GameDriver
{
    public DailyChallengesUI DailyChallengesScreen =>
        World.Find<DailyChallengesUI>() ?? throw CreateFailure("The daily challenges are not open.");

    /// <summary>
    /// Opens the menu, and from there the daily challenges. If a cycle has ended, a screen about its end shows first.
    /// </summary>
    public void OpenDailyChallenges()
    {
        OpenMenu();
        Press("label_career");
        WaitUntil(() => !Menu.gamemodesWindow.BlockInput);
        Press("gamemode_challenges");
        WaitUntil(() => World.Find<DailyChallengesUI>() != null);
        WaitForAnimations();
    }

    /// <summary>
    /// The stop with this index on the map of daily challenges: the rounds from 0, then the special match.
    /// </summary>
    public Pressable FindChallengeStop(int index) => DailyChallengesScreen.Parts.Map.Stops[index];
}
