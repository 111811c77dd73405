namespace Strikora.Match;

/// <summary>When a match goes to a shoot-out, and when that is over.</summary>
public static class ShootoutRules
{
    const int Rounds = 5;

    static GameInfo Info => GameInfo.Instance;

    /// <summary>Whether a result leaves something to decide; two legs count together.</summary>
    public static bool IsNeeded(BaseCareerDefinition? level, int home, int away)
    {
        bool isDraw = home == away;
        return Info.GameType switch
        {
            GameType.QuickMatch or GameType.Pratcise => isDraw,
            GameType.Copa => isDraw && level is CopaDefinition { CopaLevelType: not CopaNodeType.GroupMatch },
            GameType.Euro => isDraw && level is EuroDefinition { EuroLevelType: not EuroNodeType.GroupMatch },
            GameType.LoC when Info.Stage == 6 => isDraw,
            GameType.LoC => Info.Stage % 2 != 0 && IsChampionsTieLevel(home, away),
            GameType.Tournament when Info.Stage != Core.TournamentStagePlayOff => false,
            GameType.Tournament => Info.Round == 3 ? isDraw : IsTournamentTieLevel(home, away),
            _ => false,
        };
    }

    static bool IsChampionsTieLevel(int home, int away)
    {
        var progress = new LoCProgress();
        if (
            !GameData.GetInt(Core.SelectedLoCTeamIDKey, out int team)
            || team < 1
            || !progress.LoadProgress(false)
            || progress.Save?.GetMatch(Info.Stage - 1) is not LoCMatchProgressNode first
        )
        {
            return false;
        }
        var (homeBefore, awayBefore) =
            Info.HomeTeamId == team ? (first.MyScore, first.TheirScore) : (first.TheirScore, first.MyScore);
        return home + homeBefore == away + awayBefore;
    }

    static bool IsTournamentTieLevel(int home, int away)
    {
        var progress = new TournamentProgress();
        if (
            !GameData.GetInt(Core.SelectedTournamentTeamIDKey, out int team)
            || team < 1
            || !progress.LoadProgress()
            || progress.GetMatch(Info.Round, team, true) is not { FirstGame: { } first } tie
        )
        {
            return false;
        }
        var (homeBefore, awayBefore) =
            tie.HomeTeamId == Info.HomeTeamId ? (first.HomeGoals, first.AwayGoals) : (first.AwayGoals, first.HomeGoals);
        return home + homeBefore == away + awayBefore;
    }

    /// <param name="round">From 1; the home team kicks first.</param>
    /// <param name="bothKicked">Both have had their kick of this round.</param>
    public static bool IsDecided(int round, bool bothKicked, int home, int away)
    {
        int ahead = Math.Abs(home - away);
        if (bothKicked)
        {
            return (round >= Rounds && ahead > 0) || (round == 4 && ahead >= 2) || (round == 3 && ahead >= 3);
        }
        if (round > Rounds)
        {
            return false;
        }
        int left = Rounds + 1 - round;
        return home > away ? ahead > left : ahead >= left && away > home;
    }
}
