using Engine.Interface;
using Strikora.CareerScreens;

namespace Strikora.Workshop;

// Ways through the daily challenges.
partial class GameDriver
{
    public DailyChallengesUI Challenges =>
        World.Find<DailyChallengesUI>() ?? throw Failure("The daily challenges are not open.");

    /// <summary>From a fresh menu to the daily challenges. The end of a cycle may be waiting there.</summary>
    public void OpenChallenges()
    {
        OpenMenu();
        Press("label_career");
        Await(() => !Menu.gamemodesWindow.BlockInput);
        Press("gamemode_challenges");
        Await(() => World.Find<DailyChallengesUI>() != null);
        Settle();
    }

    /// <summary>The rounds count from 0; the special match follows them.</summary>
    public Pressable ChallengeStop(int index) => Challenges.Parts.Map.Stops[index];
}
