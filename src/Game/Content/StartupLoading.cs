using System.Security.Cryptography;
using Engine.Interface;

namespace Strikora.Content;

/// <summary>Loads pictures, fonts and teams for the splash screen and the menu, on background threads.</summary>
static class StartupLoading
{
    public static void Begin()
    {
        SafeFile.WritesInBackground = true;
        Action[] work =
        [
            () => _ = Pictures.Stadium,
            () => _ = TextRole.Display,
            () => _ = Database.Teams,
            () => RandomNumberGenerator.GetBytes(1),
        ];
        foreach (var task in work)
        {
            Task.Run(task);
        }
        Assets.AddPreparation(WarmUpSaving);
    }

    /// <summary>Saves and encrypts a dummy, so that the runtime has compiled that code before the first real save.</summary>
    static void WarmUpSaving()
    {
        Component.CacheCallbacks(typeof(StartupLoading).Assembly);
        SaveReader.Read(SaveWriter.Write(new Dictionary<int, AchievementProgressItem> { [1] = new(1) }));
        DataEncryptor.DecryptBytes("", DataEncryptor.EncryptBytes("", [1]), out _);
        _ = Clock.Now;
    }
}
