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

        return owner.Add<Strikora.Menu.Settings>(s =>
        {
            s.mainMenu = menu;
            s.mainCanvas = canvas;
            s.audioMusic = music;
            var language = Row(0, "language", "settings_language");
            Button Arrow(string icon, float right, Action press)
            {
                var button = language.Add(Button.OfIcon(Place.Right(right, 0, 84, 76), icon, 38));
                button.Clicked += press;
                return button;
            }
            Arrow("back", 440, s.PrevLang);
            canvas.Main = Arrow("next", 0, s.NextLang);
            s.language = language.Add(new Image(Place.Right(344, 0, 72, 72)));
            s.languageName = language.Add(new Label(Place.Right(100, 0, 232, 72), Role.Display, 42, ""));

            s.soundSwitch = Add(Row(1, "sound", "settings_sound"), s.ToggleSound, out s.soundsText);
            s.musicSwitch = Add(Row(2, "music", "settings_music"), s.ToggleMusic, out s.musicText);
            s.versionText = canvas.Add(
                new Label(Place.BottomRight(56, 36, 600, 36), Role.Label, 24, "", 1)
                {
                    Colour = Colour.White.Fade(Colours.Second),
                }
            );
            s.arrival = () => panel.Arrive(0, 80);

            static Foundation.Look.Switch Add(Element row, Action press, out Label? state)
            {
                state = row.Add(
                    new Label(Place.Right(160, 0, 200, 60), Role.Label, 34, "", 1)
                    {
                        Colour = Colour.White.Fade(Colours.Second),
                    }
                );
                var one = row.Add(new Foundation.Look.Switch(Place.Right(6, 0, 0, 0)));
                one.Clicked += press;
                return one;
            }
        });
    }
}
