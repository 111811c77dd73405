using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Methods that the older screens share.</summary>
static class OlderScreen
{
    public static ScreenCanvas NewCanvas(string name)
    {
        var canvas = new ScreenCanvas(new SceneObject(name));
        canvas.Add(new Backdrop(Backdrop.Blue, Colours.Career, glowOpacity: .2f, hasPitchLines: false));
        return canvas;
    }

    /// <summary>
    /// Opens a window in place of the menu's list of modes, so that the header and the back and home buttons work with
    /// the window.
    /// </summary>
    public static void Open(MainMenu menu, MenuWindow window, string titleKey)
    {
        menu.ResetContext();
        window.mainMenu = menu;
        menu.Windows.gamemodesWindow = window;
        menu.CareerClicked(audio: false);
        menu.topLeftMenu.HeaderActive(active: true, xpBar: false, Loc.Get(titleKey), shop: false);
    }

    /// <summary>Adds labels for a team's attack, midfield and defence ratings.</summary>
    public static TeamStatsUI AddRatings(Element parent, Place place)
    {
        var holder = parent.Add(new Element(place));
        return new TeamStatsUI
        {
            attack = AddRow(0, "label_attack"),
            midfield = AddRow(1, "label_midfield"),
            defense = AddRow(2, "label_defence"),
        };

        TeamStat AddRow(int index, string key)
        {
            var row = holder.Add(new Shape(Place.Row(index, 3), Colours.RowBackground(index)));
            return new TeamStat
            {
                statName = row.AddText(Place.Fill(left: 20, right: 110), key, TextStyle.Row.InCapitals),
                statValue = row.AddLabel(Place.RightColumn(20, 0, 0, 80), TextStyle.Number, TextAlign.Right),
            };
        }
    }

    public static void MoveTo(this Element element, float x) => element.Position = element.Position with { X = x };
}
