namespace Strikora.Campaigns;

/// <summary>Simulates the career until all stops on the map are won, in a random order.</summary>
static class CareerSimulation
{
    /// <returns>Number of career stops won.</returns>
    public static int Play(int seed)
    {
        using var machine = new SimulatedComputer(seed);
        int steps = 0;

        while (true)
        {
            machine.RestartGame();
            var career = Load();
            var leveling = Leveling.Create();
            var stops = Database.Career.AllLevels.ToArray();
            CareerProgressNode Node(CareerDefinition stop) =>
                career.GetProgressById(stop.Id, out var node)
                    ? node
                    : throw new BrokenRuleException($"stop {stop.Id} is missing");

            int won = stops.Count(s => Node(s).Completed);
            int practices = stops.Count(s => s.Type == CareerNodeType.Pratcise && Node(s).Completed);
            BrokenRuleException.ThrowUnless(
                won == steps,
                $"{won} of {steps} career stops are still won after a restart"
            );
            BrokenRuleException.ThrowUnless(
                leveling.CurrentXp == practices,
                $"{practices} won levels gave {leveling.CurrentXp} experience"
            );
            var waiting = stops.Where(s => Node(s).IsPending).ToArray();
            if (waiting.Length == 0)
            {
                BrokenRuleException.ThrowUnless(
                    won == stops.Length && career.LastTrophyIsClaimed && career.GetStats(out _, out _),
                    $"the career can't be finished after {won} of {stops.Length} stops"
                );
                BrokenRuleException.ThrowUnless(
                    leveling.CurrentLevel == leveling.Settings.MaxLevel,
                    $"after all stops are won, the player has only reached level {leveling.CurrentLevel}"
                );
                return steps;
            }

            var next = waiting[GameRandom.Range(0, waiting.Length)];
            BrokenRuleException.ThrowUnless(
                career.CompleteNode(next.Id) && !career.CompleteNode(next.Id),
                $"stop {next.Id} can't be won exactly once"
            );
            steps++;
            if (next.Type == CareerNodeType.Pratcise)
            {
                leveling.AddXp();
            }
            if (next.Type != CareerNodeType.Reward)
            {
                continue;
            }
            OpenSpecialLevels(career, Database.Trophies.GetTrophyByCareerId(next.Id, GameType.Pratcise)!);
            career.SaveProgress();
        }
    }

    /// <summary>Opens the special levels that a claimed trophy unlocks.</summary>
    public static void OpenSpecialLevels(CareerProgress career, TrophyDefinition trophy)
    {
        foreach (int special in career.SpecialLevelsUnlockedBy(trophy.ID))
        {
            if (career.GetProgressById(special, out var node))
            {
                node.Open = true;
            }
        }
    }

    /// <summary>Loads the career as the menu does, and adds missing stops as the map does.</summary>
    public static CareerProgress Load()
    {
        var career = new CareerProgress();
        if (!career.LoadProgress(force: false))
        {
            career.Create();
        }
        foreach (var stop in Database.Career.AllLevels)
        {
            if (!career.GetProgressById(stop.Id, out _))
            {
                career.SetProgress(stop.Id, new() { Open = stop.Id == 1 });
            }
        }
        career.SaveProgress();
        return career;
    }
}
