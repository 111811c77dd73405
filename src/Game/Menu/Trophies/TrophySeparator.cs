using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A vertical line between trophies, with the name of the next competition written along it.</summary>
public sealed class TrophySeparator(float x) : Element(Place.Left(x, 20, 0, Height))
{
    const float Height = 520;

    /// <summary>
    /// Adds the name of the competition. Call this once, after the separator has been added to its canvas.
    /// </summary>
    public void SetText(GameType type)
    {
        if (TextKeyOf(type) is { } key)
        {
            this.AddText(
                Place.Centre(0, 0, Height, 50),
                key,
                TextStyle.SmallTitle,
                colour: Colours.SecondaryText
            ).Rotation = -90;
        }
    }

    protected override void Draw(Brush brush) => brush.Box(new(30, 0, 4, Height), Colour.White.ScaleAlpha(.24f));

    static string? TextKeyOf(GameType type) =>
        type switch
        {
            GameType.Pratcise => "gamemode_basics",
            GameType.DailyChallenge => "gamemode_challenges",
            GameType.Season => "menu_season",
            GameType.Tournament => "menu_tournament",
            GameType.Copa => "gamemode_copa",
            GameType.LoC => "gamemode_loc",
            GameType.Euro => "gamemode_euro",
            _ => null,
        };
}
