using Strikora.Campaigns;

// Plays the game's campaigns by their rules, without a match being played.
//   season | tournament | cups [SEED]   tells one of them
//   month [PLAYERS]                     the first 30 days of one player, then what many have in common
//   many [SEEDS]                        plays all campaigns with so many different lucks and reports every broken rule
Strikora.Content.Registration.Register();
string what = args.ElementAtOrDefault(0) ?? "many";
int number = int.TryParse(args.ElementAtOrDefault(1), out int given)
    ? given
    : what switch
    {
        "many" => 1000,
        "month" => 20,
        _ => 1,
    };
switch (what)
{
    case "month":
        Month.Print(number, Console.Out);
        return 0;
    case "season":
        SeasonWalk.Play(number, Console.Out);
        return 0;
    case "tournament":
        TournamentWalk.Play(number, Console.Out);
        return 0;
    case "cups":
        CupWalk.Play<CopaProgress>(number, TeamTypeFlag.Copa, Console.Out);
        CupWalk.Play<EuroProgress>(number, TeamTypeFlag.Euro, Console.Out);
        CupWalk.Play<LoCProgress>(number, TeamTypeFlag.LoC, Console.Out);
        return 0;
}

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
            $"{name, -12}{results.Count} without a broken rule: {results[0]} to {results[^1]}, half of them up to {results[results.Count / 2]}"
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
