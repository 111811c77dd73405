using Strikora.CareerScreens;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.Progression;

namespace Strikora.Stage;

/// <summary>Plays the career's map: first the path to its last trophy, later everything beside that path.</summary>
sealed class CareerChapter(Visitor visitor)
{
    const int FriendlyStop = 52;
    const int StopsBetweenRestarts = 12;

    GameDriver Driver => visitor.Driver;

    public void WinBasics()
    {
        var mainPath = PathTo(Core.BasicsLastTrophyNodeId).ToHashSet();
        for (int played = 0; !visitor.Career.LastTrophyIsClaimed; played++)
        {
            Play(NextStop(mainPath.Contains) ?? throw new DriverException("The career has no open stop."));
            if (played == 0)
            {
                Play(
                    NextStop(id => id == FriendlyStop)
                        ?? throw new DriverException("The career offers no friendly match.")
                );
            }
            else if (played % StopsBetweenRestarts == 0)
            {
                visitor.RestartGame();
            }
        }
        visitor.Tally.MinutesToBasics = Math.Round((Driver.Now - GameDriver.FirstDay).TotalMinutes, 1);
        visitor.Read("home-after-basics");
    }

    public void WinTheRest()
    {
        while (NextStop(_ => true) is { } stop)
        {
            Play(stop);
        }
        visitor.Read("career-all-won");
    }

    static IEnumerable<int> PathTo(int id) =>
        Database.Career.AllLevels.Single(stop => stop.Id == id).PreviousNodes.SelectMany(PathTo).Append(id);

    /// <summary>
    /// Finds the next open stop that is wanted. The stop that the map itself has selected comes first.
    /// </summary>
    CareerNode? NextStop(Func<int, bool> isOnHisWay)
    {
        visitor.Enter(GameModeType.Career_Basics);
        return Driver
            .Career.nodes.Where(node => node.State == NodeState.Open && isOnHisWay(node.Id))
            .OrderByDescending(node => node.Selected)
            .FirstOrDefault();
    }

    void Play(CareerNode stop)
    {
        string name = $"career {stop.Id}";
        visitor.Select(stop);
        visitor.Read($"career-{stop.Type}");
        if (stop.Type == CareerNodeType.Pratcise)
        {
            visitor.WaitForEnergy(CareerStart.CostOf(stop.Definition, isCompleted: false));
        }
        visitor.PressPanelButton();
        if (stop.Type == CareerNodeType.Interactive)
        {
            visitor.ChooseTeam();
        }
        else if (stop.Type == CareerNodeType.Reward)
        {
            visitor.ReadNews();
        }
        else if (CareerStart.MatchOf(stop.Definition) == null)
        {
            visitor.WinLevel(name);
        }
        else if (!visitor.PlayMatch(name))
        {
            visitor.CountFailure(name);
        }
    }
}
