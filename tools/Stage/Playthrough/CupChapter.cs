using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.Progression;
using Strikora.TournamentScreens;

namespace Strikora.Stage;

/// <summary>
/// Plays one of the three cups: the choice of a team, levels until there are enough stars, the matches, and the trophy.
/// </summary>
sealed class CupChapter(Visitor visitor, GameModeType mode)
{
    const int StopsBetweenRestarts = 8;

    readonly Dictionary<int, int> replays = [];

    CupProgress Cup => visitor.Menu.Progress.GetGameModeProgress<CupProgress>(mode)!;

    public void Win()
    {
        visitor.Enter(mode);
        for (int played = 1; !Cup.TrophyIsClaimed; played++)
        {
            var item = NextItem();
            bool restarts = played % StopsBetweenRestarts == 0;
            if (restarts && StopOf(item) is CupLevelNode level && !visitor.LeavesGameOpen)
            {
                visitor.Select(level);
                StartLevel(item);
                visitor.RestartInPlay();
            }
            else
            {
                Play(item);
                if (restarts)
                {
                    visitor.RestartGame();
                }
            }
            visitor.Enter(mode);
        }
        visitor.Read($"{mode}-won");
    }

    MapStop StopOf(CupProgressNode item) => visitor.Driver.StopOf(mode, item.LevelId);

    /// <summary>
    /// Finds what to play next: a lost first leg that can be played again, or otherwise whatever is open. If stars are
    /// missing, the levels with the fewest stars are repeated in turn.
    /// </summary>
    CupProgressNode NextItem()
    {
        var save = Cup.Save!;
        if (save.Matches.FirstOrDefault(m => m.Completed && m.MyScore < m.TheirScore && Cup.CanPlay(m)) is { } lostLeg)
        {
            return lostLeg;
        }
        var levels = save.Items.Where(item => item != Cup.QualifyNode);
        if (levels.Concat(save.Matches).FirstOrDefault(item => item.IsWaiting) is { } open)
        {
            return open;
        }
        if (Cup.IsQualified)
        {
            throw new DriverException($"{mode} has nothing open to play. {Sight.Description}");
        }
        visitor.Read($"{mode}-too-few-stars");
        var weakest = levels
            .Where(item => item.Stars < 3 && StopOf(item) is CupLevelNode)
            .MinBy(item => (replays.GetValueOrDefault(item.LevelId), item.Stars))!;
        replays[weakest.LevelId] = replays.GetValueOrDefault(weakest.LevelId) + 1;
        return weakest;
    }

    void Play(CupProgressNode item)
    {
        string name = $"{mode} {item.LevelId}";
        var stop = StopOf(item);
        visitor.Select(stop);
        visitor.Read($"{mode}-{stop.GetType().Name}");
        switch (stop)
        {
            case CupTeamNode:
                visitor.PressPanelButton();
                visitor.ChooseTeam();
                break;
            case CupLevelNode:
                PlayLevel(item, name);
                break;
            case CupMatchNode:
                visitor.WaitForEnergy(Core.MatchEnergyCost);
                visitor.PressPanelButton();
                bool isAgain = item.Completed;
                bool isWon = visitor.PlayPreviewedMatch(name);
                if (!Cup.Save!.GetItem(item.LevelId)!.Completed || (isAgain && !isWon))
                {
                    visitor.Read($"{mode}-match-lost", seconds: 1);
                    visitor.CountFailure(name);
                }
                break;
            default:
                visitor.PressPanelButton();
                visitor.ReadNews();
                break;
        }
    }

    void StartLevel(CupProgressNode level)
    {
        visitor.WaitForEnergy(Core.LevelEnergyCost * (level.Completed ? 2 : 1));
        visitor.PressPanelButton();
    }

    void PlayLevel(CupProgressNode level, string name)
    {
        string goal = $"{mode} stars";
        int stars = Cup.TotalStars;
        StartLevel(level);
        visitor.WinLevel(name, goal);
        if (Cup.TotalStars == stars)
        {
            visitor.CountFailure(goal);
        }
    }
}
