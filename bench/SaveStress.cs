using System.Diagnostics;
using Strikora.Progression;

namespace Strikora.Bench;

/// <summary>
/// Does to save files what years on players' disks do: damages them in thousands of ways, and kills the game while it
/// saves. Nothing may be lost that had been saved, and nothing may stop the game.
/// </summary>
static class SaveStress
{
    const string Twin = ".twin";
    const string Saver = "save-until-killed";

    public static int? Run(string[] args)
    {
        int Times(int usual) => args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : usual;
        switch (args.FirstOrDefault())
        {
            case "damage":
                return Damage(Times(10_000));
            case "kills":
                return Kills(Times(1000));
            case Saver:
                SaveUntilKilled(args[1]);
                return 0;
            default:
                return null;
        }
    }

    /// <summary>Cut, flipped, overwritten and foreign files, made from everything that the game saves.</summary>
    static int Damage(int times)
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("damage-").FullName;
        Log.Writer = (_, _) => { };
        new CareerProgress().Also(p =>
        {
            p.Create();
            p.AddAndCompleteNode(1);
        });
        new CopaProgress().Also(p =>
        {
            p.Create();
            p.SaveProgress();
        });
        new LoCProgress().Also(p =>
        {
            p.Create();
            p.SaveProgress();
        });
        new DailyQuestsProgress().Create();
        var samples = Directory.GetFiles(Device.DataFolder, "*.save").Select(File.ReadAllBytes).ToArray();

        var random = new Random(1);
        string file = Path.Combine(Device.DataFolder, "victim.save");
        int read = 0;
        long mostMemory = 0;
        double mostTime = 0;
        for (int i = 0; i < times; i++)
        {
            byte[] bytes = [.. samples[i % samples.Length]];
            switch (i / samples.Length % 5)
            {
                case 0:
                    bytes = bytes[..random.Next(bytes.Length)];
                    break;
                case 1:
                    bytes[random.Next(bytes.Length)] ^= (byte)(1 << random.Next(8));
                    break;
                case 2:
                    for (int k = 0; k < 8; k++)
                    {
                        bytes[random.Next(bytes.Length)] = (byte)random.Next(256);
                    }
                    break;
                case 3:
                    BitConverter
                        .GetBytes(random.Next(2) == 0 ? int.MaxValue : random.Next())
                        .CopyTo(bytes, random.Next(bytes.Length - 4));
                    break;
                default:
                    random.NextBytes(bytes.AsSpan(random.Next(2) == 0 ? 0 : 17));
                    break;
            }
            File.WriteAllBytes(file, bytes);
            long before = GC.GetAllocatedBytesForCurrentThread();
            var watch = Stopwatch.StartNew();
            if (Core.Load(file, out _))
            {
                read++;
            }
            else if (!File.ReadAllBytes(file + ".bad").SequenceEqual(bytes))
            {
                return Fail($"file {i} was not kept aside");
            }
            mostTime = Math.Max(mostTime, watch.Elapsed.TotalMilliseconds);
            mostMemory = Math.Max(mostMemory, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Directory.Delete(Device.DataFolder, true);
        Console.WriteLine(
            $"{times} damaged files: {read} still held a whole object, {times - read} gave no progress and were kept aside; at most {mostTime:F0} ms and {mostMemory / 1e6:F1} MB each"
        );
        return 0;
    }

    /// <summary>Each time another process saves a growing number again and again, and tells each one that is on the disk.</summary>
    static int Kills(int times)
    {
        string folder = Directory.CreateTempSubdirectory("kills-").FullName;
        string file = Path.Combine(folder, "count.save");
        var random = new Random(1);
        int newer = 0;
        for (int i = 0; i < times; i++)
        {
            using var game = Process.Start(
                new ProcessStartInfo(Environment.ProcessPath!, [Saver, file]) { RedirectStandardOutput = true }
            )!;
            string told = game.StandardOutput.ReadLine() ?? "0";
            var watch = Stopwatch.StartNew();
            double until = random.NextDouble() * 25;
            while (watch.Elapsed.TotalMilliseconds < until)
            {
                Thread.SpinWait(100);
            }
            game.Kill();
            told = game
                .StandardOutput.ReadToEnd()
                .Split('\n', StringSplitOptions.RemoveEmptyEntries)
                .LastOrDefault(told);
            game.WaitForExit();
            // The last line may have been cut off in the middle: then it reads as less, which is no fault.
            if (!Core.Load(file, out var root))
            {
                return Fail($"after kill {i} the file can't be read");
            }
            int saved = ((Dictionary<int, int>)root!)[0];
            if (!Core.Load(file + Twin, out var twin) || ((int[])twin!)[0] != saved)
            {
                return Fail($"after kill {i} two files that belong together differ");
            }
            int last = int.Parse(told, CultureInfo.InvariantCulture);
            if (saved < last)
            {
                return Fail($"after kill {i} the file holds {saved}, but {last} had been saved");
            }
            if (saved > last)
            {
                newer++;
            }
        }
        Directory.Delete(folder, true);
        Console.WriteLine($"{times} kills during saves: nothing lost, {newer} came between the save and its report");
        return 0;
    }

    static void SaveUntilKilled(string file)
    {
        SafeFile.WritesInBackground = true;
        var state = Enumerable.Range(0, 5000).ToDictionary(i => i);
        if (Core.Load(file, out var root))
        {
            state = (Dictionary<int, int>)root!;
        }
        while (true)
        {
            state[0]++;
            using (SafeFile.Together())
            {
                Core.Save(file, state);
                Core.Save(file + Twin, new[] { state[0] });
            }
            if (SafeFile.Settle())
            {
                Console.WriteLine(state[0]);
            }
        }
    }

    static int Fail(string what)
    {
        Console.WriteLine(what);
        return 1;
    }

    static void Also<T>(this T one, Action<T> work) => work(one);
}
