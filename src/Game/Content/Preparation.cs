using System.Security.Cryptography;
using Engine.Interface;

namespace Strikora.Content;

/// <summary>Loads on background threads what the splash screen and then the menu need.</summary>
static class Preparation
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
        Component.CacheCallbacks(typeof(Preparation).Assembly);
        SaveReader.Read(SaveWriter.Write(new Dictionary<int, AchievementProgressItem> { [1] = new(1) }));
        DataEncryptor.DecryptBytes("", DataEncryptor.EncryptBytes("", [1]), out _);
        _ = Clock.Now;
    }
}
