using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>The settings: language, sound and music in one panel.</summary>
static class SettingsLayout
{
    const float RowHeight = 150;

    public static Strikora.Menu.Settings Build(Strikora.Menu.MainMenu menu)
    {
        var owner = new SceneObject("Settings");
        var canvas = new ScreenCanvas(owner);
        var panel = canvas.Add(new Panel(Place.Middle(0, 30, 1080, 620)));
        var music = owner.Add(new AudioMusic { targetVolume = .6f });

        Element Row(int n, string icon, string text)
        {
            var row = panel.Add(new Element(Place.TopRow(54 + n * (RowHeight + 20), 60, 60, RowHeight)));
            row.Add(new Image(Place.Left(0, 0, 60, 60), icon, Colours.Season));
            owner.Localize(row.Add(new Label(Place.Left(92, 0, 330, 60), Role.Label, 36, "")), text);
            if (n > 0)
            {
                row.Add(new Shape(Place.TopRow(-10, 0, 0, 3), Colour.White.Fade(.14f)));
            }
            return row;
        }

        var language = Row(0, "language", "settings_language");
        var previous = language.Add(Button.OfIcon(Place.Right(440, 0, 84, 76), "back", 38));
        var next = language.Add(Button.OfIcon(Place.Right(0, 0, 84, 76), "next", 38));
        var sound = Row(1, "sound", "settings_sound");
        var musicRow = Row(2, "music", "settings_music");
        canvas.Main = next;

        var settings = owner.Add(
            new Strikora.Menu.Settings
            {
                mainMenu = menu,
                mainCanvas = canvas,
                audioMusic = music,
                language = language.Add(new Image(Place.Right(344, 0, 72, 72))),
                languageName = language.Add(new Label(Place.Right(100, 0, 232, 72), Role.Display, 42, "")),
                soundsText = sound.Add(StateText()),
                soundSwitch = sound.Add(NewSwitch()),
                musicText = musicRow.Add(StateText()),
                musicSwitch = musicRow.Add(NewSwitch()),
                versionText = canvas.Add(FaintText(Place.BottomRight(56, 36, 600, 36), 24)),
                arrival = () => panel.Arrive(0, 80),
            }
        );
        previous.Clicked += settings.PrevLang;
        next.Clicked += settings.NextLang;
        settings.soundSwitch.Clicked += settings.ToggleSound;
        settings.musicSwitch.Clicked += settings.ToggleMusic;
        return settings;
    }

    static Foundation.Look.Switch NewSwitch() => new(Place.Right(6, 0, 0, 0));

    static Label StateText() => FaintText(Place.Right(160, 0, 200, 60), 34);

    static Label FaintText(Place place, float size) =>
        new(place, Role.Label, size, "", 1) { Colour = Colour.White.Fade(Colours.Second) };
}
