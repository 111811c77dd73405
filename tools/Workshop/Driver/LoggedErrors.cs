namespace Strikora.Workshop;

/// <summary>Collects the errors that the game logs, so that they fail a test or a run of <c>tools/Stage</c>.</summary>
public static class LoggedErrors
{
    static readonly List<string> errors = [];
    static readonly List<string> expectedFragments = [];

    /// <summary>To be called once, before the game starts.</summary>
    public static void StartCollecting()
    {
        var write = Log.Writer;
        Log.Writer = (level, text) =>
        {
            write(level, text);
            if (level == "error")
            {
                lock (errors)
                {
                    errors.Add(text);
                }
            }
        };
    }

    /// <summary>Allows errors that contain this text, until the next <see cref="TakeUnexpected"/>.</summary>
    public static void Expect(string fragment) => expectedFragments.Add(fragment);

    public static string[] TakeUnexpected()
    {
        lock (errors)
        {
            string[] found = [.. errors.Where(error => !expectedFragments.Exists(error.Contains)).Distinct()];
            errors.Clear();
            expectedFragments.Clear();
            return found;
        }
    }
}
