using System.Text.Json;

namespace Strikora.Stage;

/// <summary>Lets the <see cref="Monkey"/> play one game for each seed, and prints a line of JSON for each.</summary>
static class MonkeyRuns
{
    const int MaxTextureSize = 64;
    const int DefaultMinutes = 10;

    /// <summary>
    /// With every second seed, loading can finish only once in this number of frames, as on a slow machine, so that the
    /// monkey also presses buttons while the game loads.
    /// </summary>
    const int SlowLoadingIntervalFrames = 12;

    public static int Run(Options options)
    {
        string[] states = options["state"] is { } named ? [named] : [.. PreparedSaves.Names];
        if (states.Except(PreparedSaves.Names).Any())
        {
            throw new UsageException($"The option --state takes one of {string.Join(", ", PreparedSaves.Names)}.");
        }
        Pictures.MaxTextureSize = MaxTextureSize;
        int failed = 0;
        foreach (int seed in Enumerable.Range(options.Number("seed", 1), options.Number("count", 1)))
        {
            string state = states[seed % states.Length];
            using var game = new GameDriver(language: options["language"] ?? "en", seed: seed);
            PreparedSaves.Write(state);
            BackgroundWork.FinishIntervalFrames = seed % 2 == 0 ? 1 : SlowLoadingIntervalFrames;
            var auditor = new Auditor(game, printsAllActions: options.Has("trace"));
            new Monkey(game, auditor, new Random(seed)).Play(options.Number("minutes", DefaultMinutes));
            Console.WriteLine(
                JsonSerializer.Serialize(
                    new
                    {
                        seed,
                        state,
                        auditor.PlayCount,
                        auditor.CoinPayoutCount,
                        auditor.Faults,
                    },
                    Playthrough.JsonFormat
                )
            );
            failed += auditor.Faults.Count > 0 ? 1 : 0;
        }
        return failed == 0 ? 0 : 1;
    }
}
