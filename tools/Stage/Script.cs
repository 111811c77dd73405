namespace Strikora.Stage;

/// <summary>
/// Reads a script with one step in each line. Positions are pixels of a 1920 x 1080 picture. A line without "at" runs
/// right after the line before it. # begins a comment.
/// <code>
/// at 2.5 tap 960 540
/// at 3 hold X Y          puts a finger down
/// at 3.2 move X Y
/// at 4 release
/// at 5 key Escape        also: key A down, key A up
/// at 6 stick 1 0         x to the right, y up
/// at 6 button Pass down  also: Shoot, Special; up; or neither for a short press
/// at 7 type Anna
/// at 8 picture NAME      writes NAME.png
/// at 8 film NAME 2 0.25  writes a sheet of pictures, one every 0.25 s for 2 s
/// press Career           waits for a button with this text, text key or icon, and taps it
/// until Tap to play      waits until this text, text key or icon shows
/// kick-off               taps until the ball of the match is in play
/// limit 300              seconds after which press, until and kick-off fail; 60 by default
/// wait 2                 waits until 2 seconds after the step before
/// clock 24               moves the game's clock forward by 24 hours, or back with a negative number
/// measure                with --hitches: prints time and memory of the frames since the last such line
/// user good              a simulated user plays from here on: any name from Users/User.cs, or nobody
/// at 12 quit
/// </code>
/// </summary>
static class Script
{
    static readonly Dictionary<string, (int Least, int Most)> words = new()
    {
        ["tap"] = (2, 2),
        ["hold"] = (2, 2),
        ["move"] = (2, 2),
        ["release"] = (0, 0),
        ["key"] = (1, 2),
        ["stick"] = (2, 2),
        ["button"] = (1, 2),
        ["type"] = (1, 99),
        ["picture"] = (1, 1),
        ["film"] = (3, 3),
        ["quit"] = (0, 0),
        ["press"] = (1, 99),
        ["until"] = (1, 99),
        ["kick-off"] = (0, 0),
        ["limit"] = (1, 1),
        ["clock"] = (1, 1),
        ["wait"] = (1, 1),
        ["measure"] = (0, 0),
        ["user"] = (1, 1),
    };

    static readonly string[] buttons = ["Pass", "Shoot", "Special"];

    public static List<ScriptStep> Read(IEnumerable<string> lines)
    {
        var steps = new List<ScriptStep>();
        double at = 0;
        int line = 0;
        foreach (string text in lines)
        {
            line++;
            var parts = text.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 0)
            {
                continue;
            }
            if (parts[0] == "at")
            {
                if (parts.Length < 3)
                {
                    throw new UsageException($"Line {line}: \"at\" needs a time and a step.");
                }
                double next = ParseNumber(parts[1], line);
                if (next < at)
                {
                    throw new UsageException($"Line {line}: {next} s is earlier than the time of the line above.");
                }
                at = next;
                parts = parts[2..];
            }
            var step = new ScriptStep(at, parts[0], parts[1..], line);
            Check(step);
            steps.Add(step);
        }
        return steps;
    }

    static void Check(ScriptStep step)
    {
        if (!words.TryGetValue(step.Command, out var count))
        {
            throw new UsageException(
                $"Line {step.Line}: there is no step \"{step.Command}\". There are: {string.Join(", ", words.Keys)}."
            );
        }
        if (step.Arguments.Length < count.Least || step.Arguments.Length > count.Most)
        {
            throw new UsageException(
                $"Line {step.Line}: \"{step.Command}\" takes {count.Least}{(count.Most > count.Least ? " or more" : "")} words."
            );
        }
        switch (step.Command)
        {
            case "tap" or "hold" or "move" or "stick" or "wait" or "limit" or "clock":
                foreach (string word in step.Arguments)
                {
                    ParseNumber(word, step.Line);
                }
                break;
            case "film":
                if (ParseNumber(step.Arguments[1], step.Line) <= 0 || ParseNumber(step.Arguments[2], step.Line) <= 0)
                {
                    throw new UsageException(
                        $"Line {step.Line}: \"film\" needs a length and an interval in seconds, both above 0."
                    );
                }
                break;
            case "key":
                KeyOf(step);
                break;
            case "button" when !buttons.Contains(step.Arguments[0]):
                throw new UsageException($"Line {step.Line}: there is no button \"{step.Arguments[0]}\".");
        }
        if (
            step.Command is "key" or "button"
            && step.Arguments.Length == 2
            && step.Arguments[1] is not ("down" or "up")
        )
        {
            throw new UsageException($"Line {step.Line}: \"{step.Arguments[1]}\" is neither \"down\" nor \"up\".");
        }
    }

    public static Key KeyOf(ScriptStep step)
    {
        string name = step.Arguments[0];
        if (name.Length == 1 && char.IsAsciiDigit(name[0]))
        {
            return Key.Digit0 + (name[0] - '0');
        }
        return Enum.TryParse<Key>(name, ignoreCase: true, out var key) && !char.IsAsciiDigit(name[0])
            ? key
            : throw new UsageException($"Line {step.Line}: there is no key \"{name}\".");
    }

    public static float ParseNumber(string text, int line) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value)
            ? value
            : throw new UsageException($"Line {line}: \"{text}\" is not a number.");
}
