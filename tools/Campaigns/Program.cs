using System.CommandLine;
using Strikora.Campaigns;

Strikora.Content.GameRegistration.Register();
var commands = new RootCommand("Simulates the game's competitions by their rules, without playing their matches.")
{
    Command("many", "Simulates each competition many times, and reports every broken rule.", "seeds", 1000, PlayMany),
    Command(
        "month",
        "Prints the first 30 days of one simulated player, then the averages of many players.",
        "players",
        20,
        Tell(players => FirstMonthReport.Print(players, Console.Out))
    ),
    Command(
        "season",
        "Simulates one season and prints its tables.",
        "seed",
        1,
        Tell(seed => SeasonSimulation.Play(seed, Console.Out))
    ),
    Command(
        "tournament",
        "Simulates one tournament and prints its results.",
        "seed",
        1,
        Tell(seed => TournamentSimulation.Play(seed, Console.Out))
    ),
    Command("cups", "Simulates each of the three cups once and prints the results.", "seed", 1, Tell(TellCups)),
};
return commands.Parse(args is [] ? ["many"] : args).Invoke();

static Command Command(string name, string description, string numberName, int usual, Func<int, int> run)
{
    var number = new Argument<int>(numberName) { DefaultValueFactory = _ => usual };
    var command = new Command(name, description) { number };
    command.SetAction(parsed => run(parsed.GetValue(number)));
    return command;
}

static Func<int, int> Tell(Action<int> story) =>
    number =>
    {
        story(number);
        return 0;
    };

static void TellCups(int seed)
{
    CupSimulation.Play<CopaProgress>(seed, TeamTypeFlag.Copa, Console.Out);
    CupSimulation.Play<EuroProgress>(seed, TeamTypeFlag.Euro, Console.Out);
    CupSimulation.Play<LoCProgress>(seed, TeamTypeFlag.LoC, Console.Out);
}

static int PlayMany(int number)
{
    int broken = 0;
    void Many(string name, Func<int, int> play)
    {
        var results = new List<int>();
        for (int seed = 1; seed <= number; seed++)
        {
            try
            {
                results.Add(play(seed));
            }
            catch (BrokenRuleException e)
            {
                if (broken++ < 20)
                {
                    Console.WriteLine($"{name}, seed {seed}: {e.Message}");
                }
            }
        }
        results.Sort();
        if (results.Count > 0)
        {
            Console.WriteLine(
                $"{name, -12}{results.Count} runs without a broken rule. Results from {results[0]} to {results[^1]}, median {results[results.Count / 2]}"
            );
        }
    }
    Many("career", CareerSimulation.Play);
    Many("Copa", seed => CupSimulation.Play<CopaProgress>(seed, TeamTypeFlag.Copa));
    Many("Euro", seed => CupSimulation.Play<EuroProgress>(seed, TeamTypeFlag.Euro));
    Many("champions", seed => CupSimulation.Play<LoCProgress>(seed, TeamTypeFlag.LoC));
    Many("season", seed => SeasonSimulation.Play(seed));
    Many("tournament", seed => TournamentSimulation.Play(seed));
    Many("ladder", LadderSimulation.Play);
    Many("quests", QuestSimulation.Play);
    return broken > 0 ? 1 : 0;
}
