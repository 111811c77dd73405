using System.Reflection;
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
        // Begins after the first frame, too, but the menu doesn't wait for it.
        Assets.AddPreparation(() => Task.Run(LoadLibraries));
    }

    /// <summary>
    /// Loads all libraries that the game and its packages refer to. Without this, an update of .NET during play would end the
    /// game as soon as it needs another library, since the update deletes the old files.
    /// </summary>
    static void LoadLibraries()
    {
        var waiting = new Queue<Assembly>([typeof(StartupLoading).Assembly]);
        var known = new HashSet<string>();
        while (waiting.TryDequeue(out var library))
        {
            foreach (var name in library.GetReferencedAssemblies().Where(name => known.Add(name.FullName)))
            {
                var loaded = Assembly.Load(name);
                // What .NET's own libraries refer to would cost 20 MB, and the game needs hardly any of it.
                if (loaded.Location.StartsWith(AppContext.BaseDirectory, StringComparison.Ordinal))
                {
                    waiting.Enqueue(loaded);
                }
            }
        }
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
