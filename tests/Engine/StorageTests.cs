namespace Strikora.Tests.Engine;

public class StorageTests : IDisposable
{
    readonly string before = Device.DataFolder, folder = Directory.CreateTempSubdirectory("strikora-storage-").FullName;
    string File => Path.Combine(folder, "preferences.json");

    public StorageTests() => Device.DataFolder = folder;
    public void Dispose() { Device.DataFolder = before; Directory.Delete(folder, true); }

    [Fact]
    public void Preferences_come_back_and_a_value_of_the_other_kind_reads_as_the_default()
    {
        Preferences.SetInt("coins", 1500);
        Preferences.SetString("team", "Žilina \"7\"");
        Assert.True(Preferences.Save());
        Preferences.Load();
        Assert.Equal((1500, "Žilina \"7\"", 3, "none"),
            (Preferences.GetInt("coins"), Preferences.GetString("team"), Preferences.GetInt("team", 3), Preferences.GetString("coins", "none")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{\"coins\": 15")]
    [InlineData("[1]")]
    [InlineData("null")]
    [InlineData("{\"coins\": {}}")]
    [InlineData("{\"coins\": 99999999999}")]
    public void A_damaged_file_is_kept_aside_and_the_game_starts_with_defaults(string content)
    {
        System.IO.File.WriteAllText(File, content);
        Preferences.Load();
        Assert.Equal(7, Preferences.GetInt("coins", 7));
        Assert.True(Preferences.Save());
        Assert.Equal(content, System.IO.File.ReadAllText(File + ".bad"));
    }

    [Fact]
    public void A_save_that_was_cut_off_leaves_the_old_state_and_does_not_stop_the_next()
    {
        Preferences.SetInt("coins", 1);
        Preferences.Save();
        System.IO.File.WriteAllText(File + ".new", "{\"coi");
        Preferences.Load();
        Assert.Equal(1, Preferences.GetInt("coins"));
        Preferences.SetInt("coins", 2);
        Assert.True(Preferences.Save());
        Preferences.Load();
        Assert.Equal(2, Preferences.GetInt("coins"));
    }

    [Fact]
    public void A_disk_that_refuses_is_reported_and_costs_nothing()
    {
        string place = Path.Combine(folder, "blocked");
        Directory.CreateDirectory(place);                                       // a folder where the file should be
        Assert.False(SafeFile.Write(place, "new"u8));
        Assert.True(Directory.Exists(place));
    }
}
