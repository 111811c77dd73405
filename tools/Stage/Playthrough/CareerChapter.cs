using Strikora.CareerScreens;
using Strikora.Menu;

namespace Strikora.Stage;

/// <summary>Plays the career's map: first the path to its last trophy, later everything beside that path.</summary>
sealed class CareerChapter(PlaythroughBot bot)
{
    const int FriendlyMatchStopId = 52;
    const int StopsBetweenRestarts = 12;

    GameDriver Driver => bot.Driver;

    public void WinPathToLastTrophy()
    {
        var mainPath = FindPathTo(Core.BasicsLastTrophyNodeId).ToHashSet();
        for (int played = 0; !bot.Career.LastTrophyIsClaimed; played++)
        {
            Play(FindNextStop(mainPath.Contains) ?? throw new DriverException("The career has no open stop."));
            if (played == 0)
            {
                Play(
                    FindNextStop(id => id == FriendlyMatchStopId)
                        ?? throw new DriverException("The career offers no friendly match.")
                );
            }
            else if (played % StopsBetweenRestarts == 0)
            {
                bot.RestartGame();
            }
        }
        bot.Tally.MinutesToWinCareerBasics = Math.Round((Driver.Now - GameDriver.StartTime).TotalMinutes, 1);
        bot.StayOnScreen("home-after-basics");
    }

    public void WinRemainingStops()
    {
        while (FindNextStop(_ => true) is { } stop)
        {
            Play(stop);
        }
        bot.StayOnScreen("career-all-won");
    }

    static IEnumerable<int> FindPathTo(int id) =>
        Database.Career.AllLevels.Single(stop => stop.Id == id).PreviousNodes.SelectMany(FindPathTo).Append(id);

    /// <summary>Finds the next open stop that is wanted. The stop that the map itself has selected comes first.</summary>
    CareerNode? FindNextStop(Func<int, bool> isWanted)
    {
        bot.EnterMode(GameModeType.Career_Basics);
        return Driver
            .Career.nodes.Where(node => node.State == NodeState.Open && isWanted(node.Id))
            .OrderByDescending(node => node.Selected)
            .FirstOrDefault();
    }

    void Play(CareerNode stop)
    {
        string name = $"career {stop.Id}";
        bot.SelectStop(stop);
        bot.StayOnScreen($"career-{stop.Type}");
        if (stop.Type == CareerNodeType.Pratcise)
        {
            bot.WaitForEnergy(CareerLevelStarter.EnergyCostOf(stop.Definition, isCompleted: false));
        }
        bot.PressPanelButton();
        if (stop.Type == CareerNodeType.Interactive)
        {
            bot.ChooseTeam();
        }
        else if (stop.Type == CareerNodeType.Reward)
        {
            bot.PassAnnouncements();
        }
        else if (CareerLevelStarter.MatchOf(stop.Definition) == null)
        {
            bot.WinLevel(name);
        }
        else if (!bot.PlayMatch(name))
        {
            bot.CountFailure(name);
        }
    }
}
