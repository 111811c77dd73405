namespace Strikora.Campaigns;

/// <summary>
/// Simulates a computer with its own clock and data folder, on which the game can be killed at any moment.
/// </summary>
sealed class SimulatedComputer : IDisposable
{
    readonly Func<DateTime> formerClock = Clock.Source;
    readonly string formerFolder = Device.DataFolder;
    readonly string folder = Directory.CreateTempSubdirectory("strikora-").FullName;

    /// <summary>Date and time at which every simulated player first starts the game.</summary>
    public static readonly DateTime FirstEvening = new(2027, 3, 1, 18, 0, 0, DateTimeKind.Utc);

    public SimulatedComputer(int seed)
    {
        Device.DataFolder = folder;
        GameRandom.Seed(seed);
        RestartGame();
    }

    public DateTime Now
    {
        get => Clock.UtcNow;
        set => Clock.Source = () => value;
    }

    /// <summary>Ends the game at once and starts it again, so that only saved data is left.</summary>
    public void RestartGame()
    {
        World.Clear();
        Caches.Reset();
    }

    public void Dispose()
    {
        Device.DataFolder = formerFolder;
        Clock.Source = formerClock;
        RestartGame();
        Directory.Delete(folder, true);
    }
}
