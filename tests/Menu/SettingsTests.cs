namespace Strikora.Tests.Menu;

public class SettingsTests : MenuTest
{
    [Fact]
    public void Languages_run_round_both_ways_and_everything_follows()
    {
        Device.Language = "en";
        Caches.Reset();
        OpenMenu();
        menu.SettingsClicked();
        Frames(2);
        var settings = (Strikora.Menu.Settings)menu.settingsWindow!;
        string[] all = [.. LocalizationManager.GetManager()!.GetLanguageLabels()];
        var seen = new List<string>();
        foreach (string _ in all)
        {
            settings.NextLang();
            seen.Add(Loc.CurrentLanguageLabel);
            Assert.Equal(Loc.Get("menu_settings", ""), menu.topLeftMenu!.headerText.Text);
        }
        Assert.Equal(all.Order(), seen.Order());
        Assert.Equal("en", seen[^1]);
        settings.PrevLang();
        Assert.Equal((seen[^2], seen[^2]), (Loc.CurrentLanguageLabel, Preferences.GetString("app_language")));
    }

    [Fact]
    public void Switches_are_kept()
    {
        OpenMenu();
        var settings = (Strikora.Menu.Settings)menu.settingsWindow!;
        Assert.True(menu.bgMusic!.IsFading || Game.Music);
        settings.ToggleMusic();
        settings.ToggleSound();
        Assert.Equal(
            (false, false, false, false),
            (Game.Music, Game.Sounds, settings.musicSwitch.On, settings.soundSwitch.On)
        );
        settings.ToggleMusic();
        Assert.True(Game.Music);
    }
}
