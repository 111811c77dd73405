using Strikora.CareerScreens;
using Strikora.Menu;
using Strikora.Progression;

namespace Strikora.Stage;

/// <summary>Plays the daily challenges: five rounds a day, up the ladder to the trophy of the top division.</summary>
sealed class ChallengesChapter(Visitor visitor)
{
    const GameModeType Mode = GameModeType.DailyChallenges;
    const int SpecialStop = DailyChallengeProgress.MaxRound;

    public bool IsWon => Progress.Save?.Ladder is { } ladder && HasTrophyOf(ladder.MaxDivision);

    GameDriver Driver => visitor.Driver;
    DailyChallengeProgress Progress => visitor.Menu.Progress.GetGameModeProgress<DailyChallengeProgress>(Mode)!;
    DailyChallengeCycle Cycle => Progress.Save!.Cycle!;
    int Division => Progress.Save!.Ladder!.CurrentDivision;
    string Goal => $"division {Division}";

    public void PlayToday()
    {
        visitor.Enter(Mode);
        if (!Progress.HasName)
        {
            visitor.Write(Driver.Challenges.playerNameInput, "Ada");
        }
        if (!Progress.HasName)
        {
            visitor.Press("label_ok");
        }
        while (Cycle.Items.FirstOrDefault(round => round.IsWaiting) is { } round)
        {
            PlayRound(round);
        }

        // Without the lead, each round in which points were missed is played once more.
        foreach (int level in Cycle.Items.OrderBy(round => round.MaxScore).Select(round => round.LevelId).ToArray())
        {
            int most = BaseChallengeDefinition.Rank2BaseReward * (Progress.Save!.DoubleRewards ? 2 : 1);
            if (Cycle is { IsComplete: true, SpecialMode.Open: false } && Cycle.GetItem(level)!.MaxScore < most)
            {
                PlayRound(Cycle.GetItem(level)!);
            }
        }
        visitor.Read($"ladder-{Division}");
        int place = Progress.Save!.Ladder!.Items.TakeWhile(player => !player.IsPc).Count() + 1;
        visitor.Inspector.Tell($"place {place} in {Goal}");
        if (!Cycle.SpecialMode!.Open)
        {
            visitor.CountFailure(Goal);
        }
        else if (!HasTrophyOf(Division))
        {
            ClaimAndPlaySpecialMatch();
        }
    }

    bool HasTrophyOf(int division) =>
        visitor.Career.IsTrophyClaimed(Database.Trophies.GetTrophyByChallengeDivision(division)!.ID);

    void PlayRound(DailyChallengeCycleItem round)
    {
        int cycle = Progress.Save!.CycleNum;
        visitor.WaitForEnergy(DailyChallengeInfo.CostOf(round));
        visitor.ReadNews();
        if (Progress.Save.CycleNum != cycle)
        {
            return;
        }
        visitor.Select(Driver.Challenges.Parts.Map.GetNodeById(round.LevelId)!);
        visitor.Read("challenge-round");
        visitor.PressPanelButton();
        visitor.WinLevel($"daily {round.LevelId}", Goal);
    }

    void ClaimAndPlaySpecialMatch()
    {
        visitor.Select(Driver.Challenges.Parts.Map.Stops[SpecialStop]);
        visitor.PressPanelButton();
        visitor.ReadNews();
        visitor.Read($"special-match-{Division}");
        visitor.PressPanelButton();
        visitor.PlayPreviewedMatch($"special match of {Goal}");
    }
}
