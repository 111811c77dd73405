using Strikora.Menu;
using Strikora.TournamentScreens;

namespace Strikora.Stage;

/// <summary>
/// Plays one of the three cups: the choice of a team, levels until there are enough stars, the matches, and the trophy.
/// </summary>
sealed class CupChapter(PlaythroughBot bot, GameModeType mode)
{
    const int StopsBetweenRestarts = 8;

    readonly Dictionary<int, int> replayCounts = [];

    CupProgress Cup => bot.Menu.Progress.GetGameModeProgress<CupProgress>(mode)!;

    public void WinCup()
    {
        bot.EnterMode(mode);
        for (int played = 1; !Cup.TrophyIsClaimed; played++)
        {
            var item = FindNextItem();
            bool restarts = played % StopsBetweenRestarts == 0;
            if (restarts && FindStop(item) is CupLevelNode level && !bot.NeverRestarts)
            {
                bot.SelectStop(level);
                StartLevel(item);
                bot.RestartInPlay();
            }
            else
            {
                Play(item);
                if (restarts)
                {
                    bot.RestartGame();
                }
            }
            bot.EnterMode(mode);
        }
        bot.StayOnScreen($"{mode}-won");
    }

    MapStop FindStop(CupProgressNode item) => bot.Driver.FindStop(mode, item.LevelId);

    /// <summary>
    /// Finds what to play next: a lost first leg that can be played again, then anything that is open, then a level in which
    /// stars are missing.
    /// </summary>
    CupProgressNode FindNextItem()
    {
        var save = Cup.Save!;
        if (save.Matches.FirstOrDefault(m => m.Completed && m.MyScore < m.TheirScore && Cup.CanPlay(m)) is { } lostLeg)
        {
            return lostLeg;
        }
        var levels = save.Items.Where(item => item != Cup.QualifyNode);
        if (levels.Concat(save.Matches).FirstOrDefault(item => item.IsPending) is { } open)
        {
            return open;
        }
        if (Cup.IsQualified)
        {
            throw new DriverException($"{mode} has nothing open to play. {VisibleScreen.Description}");
        }
        bot.StayOnScreen($"{mode}-too-few-stars");
        var weakest = levels
            .Where(item => item.Stars < 3 && FindStop(item) is CupLevelNode)
            .MinBy(item => (replayCounts.GetValueOrDefault(item.LevelId), item.Stars))!;
        replayCounts[weakest.LevelId] = replayCounts.GetValueOrDefault(weakest.LevelId) + 1;
        return weakest;
    }

    void Play(CupProgressNode item)
    {
        string name = $"{mode} {item.LevelId}";
        var stop = FindStop(item);
        bot.SelectStop(stop);
        bot.StayOnScreen($"{mode}-{stop.GetType().Name}");
        switch (stop)
        {
            case CupTeamNode:
                bot.PressPanelButton();
                bot.ChooseTeam();
                break;
            case CupLevelNode:
                PlayLevel(item, name);
                break;
            case CupMatchNode:
                bot.WaitForEnergy(Core.MatchEnergyCost);
                bot.PressPanelButton();
                bool isAgain = item.Completed;
                bool isWon = bot.PlayPreviewedMatch(name);
                if (!Cup.Save!.GetItem(item.LevelId)!.Completed || (isAgain && !isWon))
                {
                    bot.StayOnScreen($"{mode}-match-lost", seconds: 1);
                    bot.CountFailure(name);
                }
                break;
            default:
                bot.PressPanelButton();
                bot.PassAnnouncements();
                break;
        }
    }

    void StartLevel(CupProgressNode level)
    {
        bot.WaitForEnergy(Core.LevelEnergyCost * (level.Completed ? 2 : 1));
        bot.PressPanelButton();
    }

    void PlayLevel(CupProgressNode level, string name)
    {
        string goal = $"{mode} stars";
        int stars = Cup.TotalStars;
        StartLevel(level);
        bot.WinLevel(name, goal);
        if (Cup.TotalStars == stars)
        {
            bot.CountFailure(goal);
        }
    }
}
