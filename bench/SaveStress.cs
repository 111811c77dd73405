using System.Diagnostics;
using Strikora.Progression;

namespace Strikora.Bench;

/// <summary>
/// Tests how safe saves are: damages save files in thousands of ways, and kills the game while it saves. Nothing that
/// was saved may be lost, and no damaged file may stop the game.
/// </summary>
static class SaveStress
{
    const string ClaimRewardsCommand = "claim-until-killed";

    public static int? Run(string[] args)
    {
        int Times(int usual) => args.Length > 1 ? int.Parse(args[1], CultureInfo.InvariantCulture) : usual;
        switch (args.FirstOrDefault())
        {
            case "damage":
                return TestDamagedFiles(Times(10_000));
            case "kills":
                return TestKills(Times(1000));
            case "flips":
                return TestFlippedBits();
            case ClaimRewardsCommand:
                ClaimRewardsUntilKilled(args[1]);
                return 0;
            default:
                return null;
        }
    }

    /// <summary>
    /// Reads save files that were cut off, or in which single bits, single bytes or long stretches were overwritten.
    /// </summary>
    static int TestDamagedFiles(int times)
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("damage-").FullName;
        Log.Writer = (_, _) => { };
        SavedGames.WriteEveryKindOfFile();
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
            Caches.Reset();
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
            File.Delete(file + ".bad");
            mostTime = Math.Max(mostTime, watch.Elapsed.TotalMilliseconds);
            mostMemory = Math.Max(mostMemory, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Directory.Delete(Device.DataFolder, true);
        Console.WriteLine(
            $"{times} damaged files: {read} could still be read, {times - read} could not and were kept aside; at most {mostTime:F0} ms and {mostMemory / 1e6:F1} MB each"
        );
        return 0;
    }

    /// <summary>
    /// Flips each bit of each file that the game saves, one at a time. The game must notice every flip and restore the file.
    /// </summary>
    static int TestFlippedBits()
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("flips-").FullName;
        Log.Writer = (_, _) => { };
        SavedGames.WriteEveryKindOfFile();
        string[] files = Directory.GetFiles(Device.DataFolder);
        int flips = 0;
        foreach (string file in files)
        {
            byte[] saved = File.ReadAllBytes(file);
            for (int bit = 0; bit < 8 * saved.Length; bit++)
            {
                byte[] damaged = [.. saved];
                damaged[bit / 8] ^= (byte)(1 << bit % 8);
                File.WriteAllBytes(file, damaged);
                Caches.Reset();
                if (
                    !saved.SequenceEqual(SafeFile.Read(file))
                    || !damaged.SequenceEqual(File.ReadAllBytes(file + ".bad"))
                )
                {
                    return Fail($"bit {bit} of {file} went unnoticed");
                }
                File.Delete(file + ".bad");
                flips++;
            }
        }
        Directory.Delete(Device.DataFolder, recursive: true);
        Console.WriteLine($"{flips} flipped bits in {files.Length} files: each file was kept aside and restored");
        return 0;
    }

    /// <summary>
    /// Kills a process that claims rewards, again and again. Afterwards the disk must hold at least the coins that the
    /// process had reported as saved.
    /// </summary>
    static int TestKills(int times)
    {
        Device.DataFolder = Directory.CreateTempSubdirectory("kills-").FullName;
        var random = new Random(1);
        int newer = 0;
        for (int i = 0; i < times; i++)
        {
            int told = KillProcessThatClaimsRewards(delay: TimeSpan.FromMilliseconds(random.Next(25)));
            Caches.Reset();
            int coins = Currency.Instance.Coins;
            var achievements = new AchievementProgress();
            if (!achievements.LoadProgress(force: true) || Directory.GetFiles(Device.DataFolder, "*.bad").Length > 0)
            {
                return Fail($"after kill {i} a file is damaged");
            }
            if (coins % SumOfAllRewards != SumOfClaimedRewards(achievements))
            {
                return Fail($"after kill {i} {coins} coins don't agree with what was claimed");
            }
            if (coins < told)
            {
                return Fail($"after kill {i} the wallet holds {coins}, but {told} had been saved");
            }
            newer += coins > told ? 1 : 0;
        }
        Directory.Delete(Device.DataFolder, recursive: true);
        Console.WriteLine(
            $"{times} kills during claims: none lost or paid twice, {newer} were saved but not yet reported"
        );
        return 0;
    }

    static int KillProcessThatClaimsRewards(TimeSpan delay)
    {
        using var game = Process.Start(
            new ProcessStartInfo(Environment.ProcessPath!, [ClaimRewardsCommand, Device.DataFolder])
            {
                RedirectStandardOutput = true,
            }
        )!;
        // Waits for the first claims. They are slow, so without this wait nearly all kills would hit them and never a later
        // claim.
        game.StandardOutput.ReadLine();
        string first = game.StandardOutput.ReadLine()!;
        Thread.Sleep(delay);
        game.Kill();
        string[] later = game.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        game.WaitForExit();
        // The kill may cut digits off the last number. The smaller number does no harm, since the caller only checks that no
        // coins are missing.
        return int.Parse(later.LastOrDefault(first), CultureInfo.InvariantCulture);
    }

    static void ClaimRewardsUntilKilled(string folder)
    {
        Device.DataFolder = folder;
        SafeFile.WritesInBackground = true;
        var achievements = new AchievementProgress();
        if (!achievements.LoadProgress(force: true))
        {
            achievements.Create();
        }
        while (true)
        {
            using (SafeFile.BeginTransaction())
            {
                ClaimNextReward(achievements);
            }
            if (SafeFile.Flush())
            {
                Console.WriteLine(Currency.Instance.Coins);
            }
        }
    }

    /// <summary>Claims the next reward. After the last one, all achievements start from the beginning.</summary>
    static void ClaimNextReward(AchievementProgress achievements)
    {
        var next = All(achievements).First(one => !one.IsDone);
        while (!next.IsClaimable)
        {
            next.Update();
        }
        Currency.Instance.UpdateByValue(
            next.Def.GetRewardValue(next.Def.NextStageToClaim(next.ProgressItem!.ClaimedProgress))
        );
        next.Claim();
        if (All(achievements).All(one => one.IsDone))
        {
            achievements.Create();
        }
        achievements.SaveProgress();
    }

    static int SumOfAllRewards =>
        Database.Achievements!.AllAchievements(activeOnly: true).Sum(one => one.RewardValues.Sum());

    static int SumOfClaimedRewards(AchievementProgress achievements) =>
        All(achievements)
            .Sum(one => one.Def.RewardValues.Take(one.Def.NextStageToClaim(one.ProgressItem!.ClaimedProgress)).Sum());

    static IEnumerable<AchievementWrapper> All(AchievementProgress achievements) =>
        Enum.GetValues<AchievementCategoryType>().SelectMany(achievements.GetByCategory);

    static int Fail(string what)
    {
        Console.WriteLine(what);
        return 1;
    }
}
