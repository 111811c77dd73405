using Strikora.CareerScreens;
using Strikora.Menu;

namespace Strikora.Stage;

/// <summary>Plays the daily challenges: five rounds a day, up the ladder to the trophy of the top division.</summary>
sealed class ChallengesChapter(PlaythroughBot bot)
{
    const GameModeType Mode = GameModeType.DailyChallenges;
    const int SpecialMatchStopIndex = DailyChallengeProgress.MaxRound;

    public bool IsWon => Progress.Save?.Ladder is { } ladder && HasTrophyOf(ladder.MaxDivision);

    GameDriver Driver => bot.Driver;
    DailyChallengeProgress Progress => bot.Menu.Progress.GetGameModeProgress<DailyChallengeProgress>(Mode)!;
    DailyChallengeCycle Cycle => Progress.Save!.Cycle!;
    int Division => Progress.Save!.Ladder!.CurrentDivision;
    string Goal => $"division {Division}";

    public void PlayToday()
    {
        bot.EnterMode(Mode);
        if (!Progress.HasName)
        {
            bot.AddLetters(Driver.DailyChallengesScreen.playerNameInput, "Ada");
        }
        if (!Progress.HasName)
        {
            bot.Press("label_ok");
        }
        while (Cycle.Items.FirstOrDefault(round => round.IsPending) is { } round)
        {
            PlayRound(round);
        }

        // Until the special match is open, each round in which points were missed is played once more.
        foreach (int level in Cycle.Items.OrderBy(round => round.MaxScore).Select(round => round.LevelId).ToArray())
        {
            int most = BaseChallengeDefinition.Rank2BaseReward * (Progress.Save!.DoubleRewards ? 2 : 1);
            if (Cycle is { IsComplete: true, SpecialMode.Open: false } && Cycle.GetItem(level)!.MaxScore < most)
            {
                PlayRound(Cycle.GetItem(level)!);
            }
        }
        bot.StayOnScreen($"ladder-{Division}");
        int place = Progress.Save!.Ladder!.Items.TakeWhile(player => !player.IsPc).Count() + 1;
        bot.Inspector.Report($"place {place} in {Goal}");
        if (!Cycle.SpecialMode!.Open)
        {
            bot.CountFailure(Goal);
        }
        else if (!HasTrophyOf(Division))
        {
            ClaimAndPlaySpecialMatch();
        }
    }

    bool HasTrophyOf(int division) =>
        bot.Career.IsTrophyClaimed(Database.Trophies.GetTrophyByChallengeDivision(division)!.ID);

    void PlayRound(DailyChallengeCycleItem round)
    {
        int cycle = Progress.Save!.CycleNum;
        bot.WaitForEnergy(DailyChallengeInfo.EnergyCostOf(round));
        bot.PassAnnouncements();
        if (Progress.Save.CycleNum != cycle)
        {
            return;
        }
        bot.SelectStop(Driver.DailyChallengesScreen.Parts.Map.GetNodeById(round.LevelId)!);
        bot.StayOnScreen("challenge-round");
        bot.PressPanelButton();
        bot.WinLevel($"daily {round.LevelId}", Goal);
    }

    void ClaimAndPlaySpecialMatch()
    {
        bot.SelectStop(Driver.DailyChallengesScreen.Parts.Map.Stops[SpecialMatchStopIndex]);
        bot.PressPanelButton();
        bot.PassAnnouncements();
        bot.StayOnScreen($"special-match-{Division}");
        bot.PressPanelButton();
        bot.PlayPreviewedMatch($"special match of {Goal}");
    }
}
