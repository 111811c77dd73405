using System.Diagnostics;

namespace Strikora.Stage;

/// <summary>Times of a thread: in all, at work, and waiting for a busy processor.</summary>
readonly record struct ThreadTimes(long ElapsedNanoseconds, long WorkedNanoseconds, long QueuedNanoseconds);

/// <summary>
/// Measures how long a thread works. Where the system doesn't report working times, all time counts as work.
/// </summary>
/// <param name="threadFolder">Folder in which the system describes the thread to measure.</param>
sealed class ThreadClock(string threadFolder = "/proc/thread-self")
{
    const string ThreadsFolder = "/proc/self/task";

    readonly FileStream? file = File.Exists($"{threadFolder}/schedstat")
        ? new($"{threadFolder}/schedstat", FileMode.Open, FileAccess.Read, FileShare.Read, 0)
        : null;
    readonly byte[] text = new byte[80];

    /// <summary>
    /// One clock for each thread whose name begins with the given text; none where the system doesn't list threads.
    /// </summary>
    public static ThreadClock[] ForThreads(string namePrefix) =>
        [
            .. (Directory.Exists(ThreadsFolder) ? Directory.GetDirectories(ThreadsFolder) : [])
                .Where(folder => File.ReadAllText($"{folder}/comm").StartsWith(namePrefix, StringComparison.Ordinal))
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
