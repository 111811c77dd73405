namespace Strikora.Campaigns;

/// <summary>A player's computer with a game folder of its own, on which the game may be killed at any moment.</summary>
sealed class Machine : IDisposable
{
    readonly Func<DateTime> clock = Clock.Source;
    readonly string before = Device.DataFolder;
    readonly string folder = Directory.CreateTempSubdirectory("strikora-").FullName;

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
        Device.DataFolder = before;
        Clock.Source = clock;
        Kill();
        Directory.Delete(folder, true);
    }
}
