using System.Diagnostics;

namespace Strikora.Stage;

/// <summary>Nanoseconds: on the wall, of this thread's own work, and in the queue for a processor that others kept busy.</summary>
readonly record struct ThreadTimes(long Passed, long Worked, long Queued);

/// <summary>Counts for the thread that makes it. Systems that don't tell count all time as work.</summary>
/// <param name="thread">The system's folder of another thread to count for.</param>
sealed class ThreadClock(string thread = "/proc/thread-self")
{
    const string AllThreads = "/proc/self/task";

    readonly FileStream? file = File.Exists($"{thread}/schedstat")
        ? new($"{thread}/schedstat", FileMode.Open, FileAccess.Read, FileShare.Read, 0)
        : null;
    readonly byte[] text = new byte[80];

    /// <summary>One for each thread whose name begins so. None where the system doesn't tell.</summary>
    public static ThreadClock[] OfThreads(string named) =>
        [
            .. (Directory.Exists(AllThreads) ? Directory.GetDirectories(AllThreads) : [])
                .Where(folder => File.ReadAllText($"{folder}/comm").StartsWith(named, StringComparison.Ordinal))
                .Select(folder => new ThreadClock(folder)),
        ];

    public ThreadTimes Now
    {
        get
        {
            long passed = (long)(Stopwatch.GetTimestamp() * (1e9 / Stopwatch.Frequency));
            if (file == null)
            {
                return new(passed, passed, 0);
            }
            ReadOnlySpan<byte> words = text.AsSpan(0, RandomAccess.Read(file.SafeFileHandle, text, 0));
            int first = words.IndexOf((byte)' ');
            int second = first + 1 + words[(first + 1)..].IndexOf((byte)' ');
            return new(
                passed,
                long.Parse(words[..first], CultureInfo.InvariantCulture),
                long.Parse(words[(first + 1)..second], CultureInfo.InvariantCulture)
            );
        }
    }
}
