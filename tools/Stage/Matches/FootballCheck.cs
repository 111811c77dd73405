using System.Collections.Concurrent;
using System.Diagnostics;

namespace Strikora.Stage;

/// <summary>
/// Plays the matches of <see cref="FootballBounds"/> and names every statistic whose mean is out of bounds. A process can
/// play only one match at a time, so there is one process for each core.
/// </summary>
static class FootballCheck
{
    const int MatchesPerProcess = 8;

    public static int Run(Options options)
    {
        int first = options.Number("seed", 1);
        int times = Math.Max(1, options.Number("count", 1));
        string[] changes = options["set"] is { } values ? ["--set", values] : [];
        var played = FootballBounds
            .All.Select(bound => bound.Pairing)
            .Distinct()
            .ToDictionary(pairing => pairing, _ => new ConcurrentBag<MatchSummary>());
        var faults = new ConcurrentBag<string>();
        var parts = played.Keys.SelectMany(
            pairing => Enumerable.Range(first, times * pairing.Matches).Chunk(MatchesPerProcess),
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
        return PrintMeans(played) ? 0 : 1;
    }

    static async Task<(MatchSummary[] Matches, int ExitCode)> Start(string[] words)
    {
        var start = new ProcessStartInfo("dotnet", [typeof(FootballCheck).Assembly.Location, .. words])
        {
            RedirectStandardOutput = true,
        };
        using var process = Process.Start(start)!;
        string said = await process.StandardOutput.ReadToEndAsync();
        await process.WaitForExitAsync();
        // A crashed process may leave its last line incomplete, which is ignored.
        var lines = said.Split('\n', StringSplitOptions.TrimEntries).Where(line => line is ['{', .., '}']);
        return ([.. lines.Select(MatchSummary.Read)], process.ExitCode);
    }

    /// <summary>Prints all means, then those that are out of bounds. Returns whether all are in bounds.</summary>
    static bool PrintMeans(Dictionary<Pairing, ConcurrentBag<MatchSummary>> played)
    {
        var left = new List<string>();
        Console.WriteLine($"{"a match", -24}{"mean", 8}{"by chance", 12}   bounds");
        foreach (var bound in FootballBounds.All)
        {
            var (mean, spread) = bound.Measure(played[bound.Pairing]);
            string name = $"{bound.Pairing.Name}, {bound.Statistic}";
            string bounds = FormattableString.Invariant($"{bound.Min} to {bound.Max}");
            Console.WriteLine(
                FormattableString.Invariant($"{name, -24}{mean, 8:0.00}{"±", 8}{spread:0.00}   {bounds}")
            );
            if (!bound.Contains(mean))
            {
                left.Add(FormattableString.Invariant($"{name}: {mean:0.00} a match, not {bounds}. {bound.Reason}"));
            }
        }
        foreach (string one in left)
        {
            Console.Error.WriteLine(one);
        }
        return left.Count == 0;
    }
}
