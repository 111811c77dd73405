using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>The tiles of the game modes in all their states, side by side.</summary>
static class ModeTilesScene
{
    [DevelopmentScene("mode tiles")]
    static void Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });
        var owner = new SceneObject("Tiles");
        var canvas = owner.AddCanvas(new Canvas { HeightWeight = Canvas.FitWholeReference });
        canvas.Add(new Backdrop(Backdrop.Blue, Colours.Career, .2f, hasPitchLines: false));
        var figures = owner.Add<CardFigures>();
        (string Title, string About, string Icon, string Bottom, Colour Colour, CardPicture Figure)[] tiles =
        [
            (
                "gamemode_basics",
                "mode_basics_desc",
                "star",
                "<color=#AAAAAA>18/</color><b>39</b>",
                Colours.Career,
                CardPicture.Shot
            ),
            (
                "gamemode_challenges",
                "mode_challenges_desc",
                "clock",
                "07:42:10",
                Colours.DailyChallenge,
                CardPicture.Run
            ),
            ("gamemode_loc", "mode_loc_desc", "star", "0/16", Colours.LeagueOfChampions, CardPicture.Champions),
            ("gamemode_euro", "mode_euro_desc", "", "Finish <b>the basics</b> first", Colours.Euro, CardPicture.Euro),
            ("gamemode_copa", "mode_copa_desc", "star", "5/24", Colours.Copa, CardPicture.Copa),
        ];
        for (int i = 0; i < tiles.Length; i++)
        {
            var (title, about, icon, bottom, colour, figure) = tiles[i];
            var tile = canvas.Add(ModesLayout.NewTile(i, colour, figure, figures));
            tile.Text = Loc.Get(title, "");
            tile.Description = Loc.Get(about, "");
            tile.BottomIcon = icon;
            tile.BottomText = bottom;
            tile.Locked = icon == "";
            if (figure == CardPicture.Champions)
            {
                tile.Label = Loc.Get("label_new", "");
            }
            tile.Clicked += () => tile.Flash = .6f - tile.Flash;
            canvas.MainButton ??= tile;
        }
    }
}
