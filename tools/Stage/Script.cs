namespace Strikora.Stage;

/// <summary>
/// What a script says, one step a line. Places are those of a 1920 x 1080 picture; a line without "at" follows the one
/// before it at once; # begins a remark.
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
/// at 8 film NAME 2 0.25  a sheet of pictures over 2 seconds, one each 0.25
/// press Career           taps the button with this text, text key or icon, once there is one
/// until Tap to play      goes on when this text, text key or icon shows
/// kick-off               taps through whatever comes before a match until the ball is in play
/// limit 300              seconds after which these three give up and say what shows instead; 60 at first
/// wait 2                 seconds since the step before
/// clock 24               moves the wall clock by so many hours; back when negative
/// measure                with --hitches: what the frames since the last such line took of time and memory
/// user good              lets somebody play from here on: beginner, good, keys or another of Users/User.cs; or nobody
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

    public static List<Step> Read(IEnumerable<string> lines)
    {
        var steps = new List<Step>();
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
                double next = Number(parts[1], line);
                if (next < at)
                {
                    throw new UsageException($"Line {line}: {next} s lies before the line above it.");
                }
                at = next;
                parts = parts[2..];
            }
            var step = new Step(at, parts[0], parts[1..], line);
            Check(step);
            steps.Add(step);
        }
        return steps;
    }

    static void Check(Step step)
    {
        if (!words.TryGetValue(step.What, out var count))
        {
            throw new UsageException(
                $"Line {step.Line}: there is no step \"{step.What}\". There are: {string.Join(", ", words.Keys)}."
            );
        }
        if (step.Words.Length < count.Least || step.Words.Length > count.Most)
        {
            throw new UsageException(
                $"Line {step.Line}: \"{step.What}\" takes {count.Least}{(count.Most > count.Least ? " or more" : "")} words."
            );
        }
        switch (step.What)
        {
            case "tap" or "hold" or "move" or "stick" or "wait" or "limit" or "clock":
                foreach (string word in step.Words)
                {
                    Number(word, step.Line);
                }
                break;
            case "film":
                if (Number(step.Words[1], step.Line) <= 0 || Number(step.Words[2], step.Line) <= 0)
                {
                    throw new UsageException($"Line {step.Line}: a film needs a length and a distance above 0.");
                }
                break;
            case "key":
                KeyOf(step);
                break;
            case "button" when !buttons.Contains(step.Words[0]):
                throw new UsageException($"Line {step.Line}: there is no button \"{step.Words[0]}\".");
        }
        if (step.What is "key" or "button" && step.Words.Length == 2 && step.Words[1] is not ("down" or "up"))
        {
            throw new UsageException($"Line {step.Line}: \"{step.Words[1]}\" is neither \"down\" nor \"up\".");
        }
    }

    public static Key KeyOf(Step step)
    {
        string name = step.Words[0];
        if (name.Length == 1 && char.IsAsciiDigit(name[0]))
        {
            return Key.D0 + (name[0] - '0');
        }
        return Enum.TryParse<Key>(name, ignoreCase: true, out var key) && !char.IsAsciiDigit(name[0])
            ? key
            : throw new UsageException($"Line {step.Line}: there is no key \"{name}\".");
    }

    public static float Number(string text, int line) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value)
            ? value
            : throw new UsageException($"Line {line}: \"{text}\" is no number.");
}
