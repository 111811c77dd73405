using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Switch = Strikora.Foundation.Look.Switch;

namespace Strikora.Content;

/// <summary>The settings: language, sound and music in one panel.</summary>
static class SettingsLayout
{
    const float RowHeight = 150;
    const float SpaceBetweenRows = 20;
    const float ArrowSize = 38;

    public static Settings Build(MainMenu menu)
    {
        var owner = new SceneObject("Settings");
        var canvas = new ScreenCanvas(owner);
        var panel = canvas.Add(new Panel(Place.Centre(0, 30, 1080, 620)));

        var language = AddRow(panel, 0, "language", "settings_language");
        AddArrow(language, 440, "back", settings => settings.PrevLang());
        AddArrow(language, 0, "next", settings => settings.NextLang());
        var sound = AddRow(panel, 1, "sound", "settings_sound");
        var music = AddRow(panel, 2, "music", "settings_music");

        // The focus doesn't start on the language, because an accidental second press of the key that opened this screen
        // would change it.
        var soundSwitch = AddSwitch(sound, settings => settings.ToggleSound());
        canvas.MainButton = soundSwitch;

        return owner.Add(
            new Settings
            {
                mainMenu = menu,
                mainCanvas = canvas,
                audioMusic = owner.Add(new AudioMusic { targetVolume = .6f }),
                language = language.Add(new Image(Place.Right(344, 0, 72, 72))),
                languageName = language.AddLabel(Place.Right(100, 0, 232, 72), TextStyle.CardTitle.WithSize(42)),
                soundsText = AddStateText(sound),
                soundSwitch = soundSwitch,
                musicText = AddStateText(music),
                musicSwitch = AddSwitch(music, settings => settings.ToggleMusic()),
                versionText = AddVersionText(canvas),
                entryAnimation = () => panel.SlideIn(0, 80),
            }
        );
    }

    public static Label AddVersionText(ScreenCanvas canvas) =>
        canvas.AddLabel(
            Place.BottomRight(Spacing.ScreenMargin, 36, 600, 36),
            TextStyle.Caption,
            TextAlign.Right,
            Colours.SecondaryText
        );

    static Element AddRow(Panel panel, int index, string icon, string key)
    {
        var row = panel.Add(new Element(Place.TopRow(54 + index * (RowHeight + SpaceBetweenRows), 60, 60, RowHeight)));
        row.Add(new Image(Place.Left(0, 0, 60, 60), icon, Colours.Season));
        row.AddText(Place.Left(92, 0, 330, 60), key, TextStyle.LargeRow);
        if (index > 0)
        {
            row.Add(new Shape(Place.TopRow(-SpaceBetweenRows / 2, 0, 0, 3), Colours.Divider));
        }
        return row;
    }

    static Button AddArrow(Element row, float rightMargin, string icon, Action<Settings> press) =>
        row.AddIconButton(Place.Right(rightMargin, 0, 84, 76), icon, ArrowSize, row.MakeWindowAction(press));

    /// <summary>Adds the text beside a switch, which says "on" or "off".</summary>
    static Label AddStateText(Element row) =>
        row.AddLabel(Place.Right(160, 0, 200, 60), TextStyle.Subtitle, TextAlign.Right, Colours.SecondaryText);

    static Switch AddSwitch(Element row, Action<Settings> toggle)
    {
        var control = row.Add(new Switch(Place.Right(6, 0, 0, 0)));
        control.Clicked += row.MakeWindowAction(toggle);
        return control;
    }
}
