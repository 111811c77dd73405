using Engine.Host;
using Strikora.Content;

namespace Strikora.Stage;

/// <summary>Opens the real game or a development scene in a window, for a person to play. The saves are temporary.</summary>
static class OpenGame
{
    public static int Run(Options options)
    {
        string folder = Directory.CreateTempSubdirectory("strikora-open-").FullName;
        try
        {
            Device.DataFolder = folder;
            WritePreparedSaves(options);
            StartupLoading.Begin();
            GameHost.Open(Device.ProductName);
            GameScenes.Define();
            options.LoadScene();
            GameHost.Run();
            GameHost.Close();
            return 0;
        }
        finally
        {
            SafeFile.Flush();
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Fills the data folder with the prepared saves that --state names.</summary>
    public static void WritePreparedSaves(Options options)
    {
        if (options["state"] is not { } state)
        {
            return;
        }
        if (!PreparedSaves.Names.Contains(state))
        {
            throw new UsageException(
                $"There are no prepared saves named \"{state}\". There are: {string.Join(", ", PreparedSaves.Names)}."
            );
        }
        if (Directory.Exists(Device.DataFolder) && Directory.EnumerateFileSystemEntries(Device.DataFolder).Any())
        {
            throw new UsageException("--state would overwrite the saves in the data folder. Choose an empty folder.");
        }
        PreparedSaves.Write(state);
    }
}
