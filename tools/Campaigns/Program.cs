using System.CommandLine;
using Strikora.Campaigns;

Strikora.Content.Registration.Register();
var commands = new RootCommand("Simulates the game's competitions by their rules, without playing their matches.")
{
    Command("many", "Simulates each competition many times, and reports every broken rule.", "seeds", 1000, PlayMany),
    Command(
        "month",
        "Prints the first 30 days of one simulated player, then the averages of many players.",
        "players",
        20,
        Tell(players => Month.Print(players, Console.Out))
    ),
    Command(
        "season",
        "Simulates one season and prints its tables.",
        "seed",
        1,
        Tell(seed => SeasonWalk.Play(seed, Console.Out))
    ),
    Command(
        "tournament",
        "Simulates one tournament and prints its results.",
        "seed",
        1,
        Tell(seed => TournamentWalk.Play(seed, Console.Out))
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
    CupWalk.Play<CopaProgress>(seed, TeamTypeFlag.Copa, Console.Out);
    CupWalk.Play<EuroProgress>(seed, TeamTypeFlag.Euro, Console.Out);
    CupWalk.Play<LoCProgress>(seed, TeamTypeFlag.LoC, Console.Out);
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
            catch (BrokenRule e)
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
    Many("career", CareerWalk.Play);
    Many("Copa", seed => CupWalk.Play<CopaProgress>(seed, TeamTypeFlag.Copa));
    Many("Euro", seed => CupWalk.Play<EuroProgress>(seed, TeamTypeFlag.Euro));
    Many("champions", seed => CupWalk.Play<LoCProgress>(seed, TeamTypeFlag.LoC));
    Many("season", seed => SeasonWalk.Play(seed));
    Many("tournament", seed => TournamentWalk.Play(seed));
    Many("ladder", LadderWalk.Play);
    Many("quests", QuestWalk.Play);
    return broken > 0 ? 1 : 0;
}
