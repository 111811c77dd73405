namespace Strikora.Tests;

/// <summary>
/// Text files that record what players see and hear, so that any change shows up as a readable difference. <c>./test
/// --accept</c> writes them anew.
/// </summary>
static class RecordedFiles
{
    const int MaxShownDifferences = 12;

    static string Folder => Path.Combine(Sources.Root, "tests", "recordings");

    public static bool IsAcceptingChanges => Environment.GetEnvironmentVariable("ACCEPT") == "1";

    /// <summary>Lists the lines that have been added or removed since the file was written.</summary>
    public static IEnumerable<string> FindDifferences(string name, IEnumerable<string> lines)
    {
        string file = Path.Combine(Folder, $"{name}.txt");
        string[] now = [.. lines];
        if (IsAcceptingChanges)
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, string.Join('\n', now) + '\n');
            return [];
        }
        string[] recorded = File.Exists(file) ? File.ReadAllLines(file) : [];
        if (now.SequenceEqual(recorded))
        {
            return [];
        }
        var gone = LinesMissingFrom(recorded, now).Select(line => $"- {line}");
        var come = LinesMissingFrom(now, recorded).Select(line => $"+ {line}");
        return gone.Concat(come)
            .DefaultIfEmpty("the same lines in another order")
            .Take(MaxShownDifferences)
            .Prepend($"Not as recorded in {name}.txt; if the change is intended, run ./test --accept:");
    }

    /// <summary>Lists the lines that the second list lacks, counting repeated lines.</summary>
    static List<string> LinesMissingFrom(string[] lines, string[] others)
    {
        var left = others.CountBy(line => line).ToDictionary();
        var missing = new List<string>();
        foreach (string line in lines)
        {
            if (left.GetValueOrDefault(line) is var count and > 0)
            {
                left[line] = count - 1;
            }
            else
            {
                missing.Add(line);
            }
        }
        return missing;
    }
}
