namespace Strikora.Tests;

/// <summary>
/// Checks that the game saves a reward together with its claim, or a price together with what it pays for. If the game
/// crashed between two files, the player would lose one of them, or get it twice.
/// </summary>
static class JoinedSaves
{
    /// <summary>Runs an action that changes several files, and fails if any of them is written before the others.</summary>
    public static void AssertWrittenTogether(Action change)
    {
        Assert.True(SafeFile.Flush());
        string[] before = ReadAll();

        // A folder in place of the journal stops only files that belong together from being written.
        string obstacle = Path.Combine(Device.DataFolder, "together.journal.new");
        Directory.CreateDirectory(obstacle);
        change();
        Assert.Equal(before, ReadAll());

        Directory.Delete(obstacle);
        Assert.True(SafeFile.Flush());
        Assert.NotEqual(before, ReadAll());
    }

    static string[] ReadAll() =>
        [
            .. Directory
                .GetFiles(Device.DataFolder)
                .Order(StringComparer.Ordinal)
                .Select(file => $"{Path.GetFileName(file)} {Convert.ToHexString(File.ReadAllBytes(file))}"),
        ];
}
