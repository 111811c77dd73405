namespace Strikora.Stage;

/// <summary>The words of a command line: plain ones in order, and "--name value" pairs.</summary>
sealed class Options
{
    static readonly string[] switches = ["all-frames", "trace", "own-work", "stories", "figures"];

    readonly List<string> plain = [];
    readonly Dictionary<string, string> named = [];

    public Options(IEnumerable<string> words)
    {
        using var word = words.GetEnumerator();
        while (word.MoveNext())
        {
            if (!word.Current.StartsWith("--", StringComparison.Ordinal))
            {
                plain.Add(word.Current);
                continue;
            }
            string name = word.Current[2..];
            if (switches.Contains(name))
            {
                named[name] = "";
            }
            else
            {
                named[name] = word.MoveNext() ? word.Current : throw new UsageException($"--{name} needs a value.");
            }
        }
    }

    public string Plain(int index, string what) =>
        index < plain.Count ? plain[index] : throw new UsageException($"Say {what}.");

    public string? this[string name] => named.GetValueOrDefault(name);

    public bool Has(string name) => named.ContainsKey(name);

    public int Number(string name, int otherwise) =>
        this[name] is not { } text ? otherwise
        : int.TryParse(text, CultureInfo.InvariantCulture, out int value) ? value
        : throw new UsageException($"--{name} needs a whole number, not \"{text}\".");

    public (int Width, int Height) Size(string name, int width, int height)
    {
        if (this[name] is not { } text)
        {
            return (width, height);
        }
        var parts = text.Split('x');
        if (
            parts.Length == 2
            && int.TryParse(parts[0], out width)
            && int.TryParse(parts[1], out height)
            && width is > 0 and <= 8192
            && height is > 0 and <= 8192
        )
        {
            return (width, height);
        }
        throw new UsageException($"--{name} needs a size such as 1280x720, not \"{text}\".");
    }

    /// <summary>Refuses a misspelt option.</summary>
    public void Allow(params string[] names)
    {
        foreach (string name in named.Keys)
        {
            if (!names.Contains(name))
            {
                throw new UsageException($"There is no option --{name}.");
            }
        }
    }
}
