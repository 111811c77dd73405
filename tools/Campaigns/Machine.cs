namespace Strikora.Campaigns;

/// <summary>A player's computer with a game folder of its own, on which the game may be killed at any moment.</summary>
sealed class Machine : IDisposable
{
    readonly Func<DateTime> formerClock = Clock.Source;
    readonly string formerFolder = Device.DataFolder;
    readonly string folder = Directory.CreateTempSubdirectory("strikora-").FullName;

    /// <summary>When every simulated player first starts the game.</summary>
    public static readonly DateTime FirstEvening = new(2027, 3, 1, 18, 0, 0, DateTimeKind.Utc);

    public Machine(int seed)
    {
        Device.DataFolder = folder;
        Chance.Seed(seed);
        Kill();
    }

    public DateTime Now
    {
        get => Clock.UtcNow;
        set => Clock.Source = () => value;
    }

    /// <summary>The game ends at once and starts anew: only what stands on the disk is left.</summary>
    public void Kill()
    {
        World.Clear();
        Caches.Reset();
    }

    public void Dispose()
    {
        Device.DataFolder = formerFolder;
        Clock.Source = formerClock;
        Kill();
        Directory.Delete(folder, true);
    }
}
