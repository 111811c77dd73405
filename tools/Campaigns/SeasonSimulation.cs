namespace Strikora.Campaigns;

/// <summary>Simulates a season of ten clubs, with random results for the player.</summary>
static class SeasonSimulation
{
    const int NumClubs = 10;
    const int NumClubPairs = NumClubs * (NumClubs - 1) / 2;

    /// <returns>Final position of the player's club in the table.</returns>
    public static int Play(int seed, TextWriter? output = null)
    {
        using var machine = new SimulatedComputer(seed);
        var all = Database.Teams.GetTeamsByType(TeamType.Club, 0).ToArray();
        int playerClubId = all[GameRandom.Range(0, all.Length)].ID;
        var clubs = NewSeason
            .Begin(playerClubId)
            .Table.Teams.Select(t => Database.Teams.GetTeamById(t.ClubId)!)
            .ToArray();
        BrokenRuleException.ThrowUnless(
            clubs.Length == NumClubs && clubs.Any(c => c.ID == playerClubId),
            "the player's club is not in its league"
        );
        bool IsEuropean(TeamDefinition club) => club.HasType(TeamTypeFlag.Europe);
        BrokenRuleException.ThrowUnless(
            clubs.Select(IsEuropean).Distinct().Count() == 1,
            "the league mixes European clubs with others"
        );
        CheckPairings(clubs);

        for (int round = 1; round < NumClubs; round++)
        {
            machine.RestartGame();
            var schedule = new SeasonSchedule();
            BrokenRuleException.ThrowUnless(
                schedule.LoadAll() && !schedule.SeasonEnded,
                "the season is lost or over too early"
            );

            int mine = GameRandom.Range(0, 4);
            int theirs = GameRandom.Range(0, 4);
            BrokenRuleException.ThrowUnless(
                schedule.ContinueProgress(round, playerClubId, mine, theirs, keepSides: false),
                $"round {round} can't be played"
            );
            BrokenRuleException.ThrowUnless(
                !schedule.ContinueProgress(round, playerClubId, 9, 0, keepSides: false),
                $"round {round} can be played twice"
            );
            machine.RestartGame();

            var again = new SeasonSchedule();
            BrokenRuleException.ThrowUnless(
                again.LoadGames()
                    && again.GetGameByRound(round) is { WasPlayed: true } kept
                    && (
                        kept.HomeTeamId == playerClubId
                            ? (kept.HomeScore, kept.AwayScore)
                            : (kept.AwayScore, kept.HomeScore)
                    ) == (mine, theirs),
                $"the result of round {round} is lost"
            );
            var table = Load();
            CheckTable(table, playerClubId, round);
            if (output != null)
            {
                PrintTable(table, playerClubId, round, output);
            }
        }

        int place = Load().GetPosition(playerClubId);
        BrokenRuleException.ThrowUnless(
            new SeasonSchedule() is { } over && over.LoadGames() && over.SeasonEnded,
            "the season hasn't ended after its last round"
        );
        BrokenRuleException.ThrowUnless(
            Preferences.GetInt(Core.ResultCodeKey) == Core.TypeSeason
                && Preferences.GetInt(Core.RewardKey) == (place == 1 ? Core.TypeSeason : 0),
            "the menu is told the wrong result of the season"
        );
        return place;
    }

    static SeasonProgress Load()
    {
        var table = new SeasonProgress();
        BrokenRuleException.ThrowUnless(table.LoadProgress() && table.LoadStats(), "the table is lost");
        return table;
    }

    static void CheckPairings(TeamDefinition[] clubs)
    {
        var scheduler = new SeasonScheduler(NumClubs, 1);
        scheduler.SetTeams(clubs);
        var pairs = scheduler
            .GetAllGamesUntil(int.MaxValue)
            .Select(g => (Math.Min(g.HomeTeamId, g.AwayTeamId), Math.Max(g.HomeTeamId, g.AwayTeamId)))
            .ToArray();
        BrokenRuleException.ThrowUnless(
            pairs.Length == NumClubPairs && pairs.Distinct().Count() == NumClubPairs,
            "not every pair of clubs meets exactly once"
        );
        foreach (var club in clubs.Take(NumClubs))
        {
            BrokenRuleException.ThrowUnless(
                Enumerable
                    .Range(1, NumClubs - 1)
                    .Count(r => scheduler.GetGameForRound(club.ID, r)!.HomeTeamId == club.ID)
                    is >= 3
                        and <= 5,
                "a club plays too many or too few home matches"
            );
        }
    }

    static void CheckTable(SeasonProgress table, int playerClubId, int round)
    {
        var rows = table.Teams.ToArray();
        BrokenRuleException.ThrowUnless(
            table.GetTeamById(playerClubId)!.NumMatches == round,
            "the player's matches are counted wrongly"
        );
        BrokenRuleException.ThrowUnless(
            rows.Max(r => r.NumMatches) - rows.Min(r => r.NumMatches) <= 1,
            "a club is two matches behind"
        );
        BrokenRuleException.ThrowUnless(
            rows.Sum(r => r.GoalsForward) == rows.Sum(r => r.GoalsAgainst)
                && rows.Sum(r => r.NumWins) == rows.Sum(r => r.NumLoses),
            "wins and losses, or goals for and against, don't add up in the table"
        );
        BrokenRuleException.ThrowUnless(
            rows.Zip(rows.Skip(1)).All(p => new SeasonProgressComparer().Compare(p.First, p.Second) <= 0),
            "the table is out of order"
        );
        BrokenRuleException.ThrowUnless(
            round < NumClubs - 1 || rows.All(r => r.NumMatches == NumClubs - 1),
            "the last round is not complete"
        );
    }

    static void PrintTable(SeasonProgress table, int playerClubId, int round, TextWriter output)
    {
        output.WriteLine($"\nafter round {round, -19}    P  W  D  L  goals  points");
        int place = 0;
        foreach (var row in table.Teams)
        {
            output.WriteLine(
                $"{++place, 2} {(row.ClubId == playerClubId ? '>' : ' ')}{Database.Teams.GetTeamById(row.ClubId)!.Name, -25}{row.NumMatches, 5}{row.NumWins, 3}{row.NumDraws, 3}{row.NumLoses, 3}{row.GoalsForward, 4}:{row.GoalsAgainst, -3}{row.NumPoints, 5}"
            );
        }
    }
}
