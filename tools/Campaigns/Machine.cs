namespace Strikora.Campaigns;

/// <summary>A player's computer with a game folder of its own, on which the game may be killed at any moment.</summary>
sealed class Machine : IDisposable
{
    readonly string before = Device.DataFolder, folder = Directory.CreateTempSubdirectory("strikora-").FullName;

    public Machine(int seed)
    {
        Device.DataFolder = folder;
        Chance.Seed(seed);
        Kill();
    }

    /// <summary>The game ends at once and starts anew: only what stands on the disk is left.</summary>
    public void Kill()
    {
        World.Clear();
        Preferences.Load();
        SecureData.Forget();
        Currency.Forget();
        Energy.Forget();
        CosmeticsProgress.Forget();
        TeamCustomizationProgress.Forget();
    }

    public void Dispose()
    {
        Device.DataFolder = before;
        Kill();
        Directory.Delete(folder, true);
    }
}
