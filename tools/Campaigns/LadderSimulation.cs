namespace Strikora.Campaigns;

/// <summary>
/// Simulates the daily challenges, day by day, until the special mode of the highest division is unlocked permanently.
/// </summary>
static class LadderSimulation
{
    public const int ComputerHeadStartCycles = 2;
    const int MaxDays = 1000;
    const int LadderPlayerCount = 11;

    /// <returns>Number of simulated days.</returns>
    public static int Play(int seed)
    {
        using var machine = new SimulatedComputer(seed);
        machine.Now = SimulatedComputer.FirstEvening;
        var fresh = new DailyChallengeProgress();
        fresh.Create().SetName("Ada");
        fresh.StartNewCycle(doubleRewards: false, 0);
        fresh.CreateLadder(ComputerHeadStartCycles);
        fresh.SaveProgress(saveTimeout: true);

        for (int day = 1; day <= MaxDays; day++)
        {
            int points = Load(machine).Save!.Ladder!.GetPcPlayer()!.Points;
            var best = new Dictionary<int, int>();
            for (int games = GameRandom.Range(0, 9); games > 0; games--)
            {
                PlayRound(machine, best);
            }
            var today = Load(machine);
            CheckLadder(today, points + best.Values.Sum());

            var career = new CareerProgress();
            if (!career.LoadProgress(force: false))
            {
                career.Create();
            }
            var ladder = today.Save!.Ladder!;
            if (today.Save.Cycle!.SpecialMode!.Open)
            {
                Claim(career, ladder.CurrentDivision, today.Save.Cycle.SpecialMode.LevelId);
            }
            bool topUnlocked = career.IsSpecialModeOpen(
                Database.DailyChallenges.SpecialModeByDivision(ladder.MaxDivision)!.ModeType
            );
            if (topUnlocked)
            {
                return day;
            }

            int division = ladder.CurrentDivision;
            bool goesUp =
                ladder.GetItem(0)!.IsPc
                && ladder.GetPcPlayer()!.RoundNum == DailyChallengeProgress.MaxRound
                && division < ladder.MaxDivision;
            machine.Now = today.Save.CycleTimeout.AddHours(GameRandom.Range(0, 30));
            today.EndCycle(doubleRewards: GameRandom.Value < .8f, ComputerHeadStartCycles, topUnlocked);
            BrokenRuleException.ThrowUnless(
                today.Save.Ladder!.CurrentDivision == division + (goesUp ? 1 : 0),
                "the division is wrong after the cycle"
            );
        }
        throw new BrokenRuleException("the special mode of the highest division can't be unlocked");
    }

    static DailyChallengeProgress Load(SimulatedComputer machine)
    {
        machine.RestartGame();
        var challenges = new DailyChallengeProgress();
        BrokenRuleException.ThrowUnless(
            challenges.LoadProgress(force: false)
                && challenges.Save!.ValidTimeSpan(out var left)
                && left > TimeSpan.Zero,
            "the saved cycle of daily challenges is lost or over"
        );
        return challenges;
    }

    static void PlayRound(SimulatedComputer machine, Dictionary<int, int> best)
    {
        var challenges = Load(machine);
        var open = challenges.Save!.Cycle!.Items.Where(i => i.Open).ToArray();
        var round = open.FirstOrDefault(i => !i.Completed) ?? open[GameRandom.Range(0, open.Length)];
        int stars = GameRandom.Range(0, 5) switch
        {
            0 => 0,
            1 => 2,
            _ => 3,
        };
        int reward = RewardFor(stars);
        challenges.RecordRound(round.LevelId, reward, stars > 0);
        best[round.LevelId] = Math.Max(
            best.GetValueOrDefault(round.LevelId),
            challenges.Save.DoubleRewards ? 2 * reward : reward
        );
    }

    public static int RewardFor(int stars) => stars == 0 ? 0 : BaseChallengeDefinition.GetBaseReward(stars - 1);

    static void Claim(CareerProgress career, int division, int special)
    {
        if (Database.Trophies.GetTrophyByChallengeDivision(division) is { } trophy)
        {
            career.ClaimDivisionTrophy(trophy, Database.DailyChallenges.GetSpecialModeById(special));
        }
    }

    static void CheckLadder(DailyChallengeProgress challenges, int points)
    {
        var items = challenges.Save!.Ladder!.Items.ToArray();
        var cycle = challenges.Save.Cycle!.Items.ToArray();
        int won = cycle.Count(i => i.Completed);
        BrokenRuleException.ThrowUnless(
            items.Length == LadderPlayerCount && items.Count(i => i.IsPc) == 1,
            "the ladder is not full"
        );
        BrokenRuleException.ThrowUnless(
            items.Zip(items.Skip(1)).All(p => p.First.Points >= p.Second.Points),
            "the ladder is out of order"
        );
        // On a new ladder, the computer's players are one round ahead of the player; in later cycles they are in the same
        // round.
        int[] rounds = [.. items.Where(i => !i.IsPc).Select(i => i.RoundNum).Distinct()];
        BrokenRuleException.ThrowUnless(
            rounds.Length == 1
                && (rounds[0] == Math.Min(won + 1, cycle.Length) || rounds[0] == Math.Min(won, cycle.Length - 1)),
            "the computer's players are in the wrong round"
        );
        BrokenRuleException.ThrowUnless(
            challenges.Save.Ladder.GetPcPlayer() is { } me && me.RoundNum == won && me.Points == points,
            "the player's points aren't the sum of the best results"
        );
        BrokenRuleException.ThrowUnless(
            challenges.Save.Cycle.SpecialMode!.Open == (won == cycle.Length && items[0].IsPc),
            "the special match is open at the wrong time"
        );
    }
}
