using Engine.Interface;
using Strikora.CareerScreens;

namespace Strikora.Workshop;

// Navigation through the daily challenges.
partial class GameDriver
{
    public DailyChallengesUI Challenges =>
        World.Find<DailyChallengesUI>() ?? throw CreateFailure("The daily challenges are not open.");

    /// <summary>
    /// Opens the menu, and from there the daily challenges. The screen about the end of a cycle may be waiting there.
    /// </summary>
    public void OpenChallenges()
    {
        OpenMenu();
        Press("label_career");
        WaitUntil(() => !Menu.gamemodesWindow.BlockInput);
        Press("gamemode_challenges");
        WaitUntil(() => World.Find<DailyChallengesUI>() != null);
        WaitForAnimations();
    }

    /// <summary>The map's stop with this index. The rounds count from 0; the special match is the last stop.</summary>
    public Pressable ChallengeStop(int index) => Challenges.Parts.Map.Stops[index];
}
