using System.Collections.Concurrent;
using System.Diagnostics;

namespace Strikora.Stage;

/// <summary>
/// Plays the matches of <see cref="FootballBounds"/> and names every figure that has left its bounds. A process plays one game
/// at a time, so there are as many of them as the machine has cores.
/// </summary>
static class FootballCheck
{
    const int MatchesOfAProcess = 8;

    public static int Run(Options options)
    {
        int first = options.Number("seed", 1);
        int times = Math.Max(1, options.Number("count", 1));
        string[] changes = options["set"] is { } values ? ["--set", values] : [];
        var played = FootballBounds
            .All.Select(bound => bound.Pairing)
            .Distinct()
            .ToDictionary(pairing => pairing, _ => new ConcurrentBag<MatchLine>());
        var faults = new ConcurrentBag<string>();
        var parts = played.Keys.SelectMany(
            pairing => Enumerable.Range(first, times * pairing.Matches).Chunk(MatchesOfAProcess),
            (pairing, seeds) => (pairing, seeds)
        );

        async ValueTask Play((Pairing Pairing, int[] Seeds) part, CancellationToken stop)
        {
            string[] seeds = ["--seed", $"{part.Seeds[0]}", "--count", $"{part.Seeds.Length}"];
            string[] words = ["matches", .. seeds, .. part.Pairing.Options, .. changes];
            var (matches, exitCode) = await Start(words);
            int finished = matches.Count(match => match.Finished);
            if (exitCode != 0 || finished != part.Seeds.Length)
            {
                faults.Add(
                    $"{finished} of {part.Seeds.Length} matches came to their end, exit code {exitCode}: stage {string.Join(' ', words)}"
                );
            }
            foreach (var match in matches)
            {
                played[part.Pairing].Add(match);
            }
        }

        Parallel.ForEachAsync(parts, Play).GetAwaiter().GetResult();
        if (!faults.IsEmpty)
        {
            Console.Error.WriteLine(string.Join('\n', faults));
            return 1;
        }
        return Judge(played) ? 0 : 1;
    }

    static async Task<(MatchLine[] Matches, int ExitCode)> Start(string[] words)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(FootballCheck).Assembly.Location, .. words])
        {
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        string said = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        // The last line of a process that died may be cut off.
        var lines = said.Split('\n', StringSplitOptions.TrimEntries).Where(line => line is ['{', .., '}']);
        return ([.. lines.Select(MatchLine.Read)], process.ExitCode);
    }

    /// <summary>Prints all figures, then those that have left their bounds.</summary>
    static bool Judge(Dictionary<Pairing, ConcurrentBag<MatchLine>> played)
    {
        var left = new List<string>();
        Console.WriteLine($"{"a match", -24}{"mean", 8}{"by chance", 12}   bounds");
        foreach (var bound in FootballBounds.All)
        {
            var (mean, spread) = bound.Measure(played[bound.Pairing]);
            string name = $"{bound.Pairing.Name}, {bound.Figure}";
            string bounds = FormattableString.Invariant($"{bound.Least} to {bound.Most}");
            Console.WriteLine(
                FormattableString.Invariant($"{name, -24}{mean, 8:0.00}{"±", 8}{spread:0.00}   {bounds}")
            );
            if (!bound.Holds(mean))
            {
                left.Add(FormattableString.Invariant($"{name}: {mean:0.00} a match, not {bounds}. {bound.Why}"));
            }
        }
        foreach (string one in left)
        {
            Console.Error.WriteLine(one);
        }
        return left.Count == 0;
    }
}
