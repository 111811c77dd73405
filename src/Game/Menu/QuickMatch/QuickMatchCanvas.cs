using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>Both captains, and where they stand in each layer: in the middle, or beside the settings.</summary>
sealed class QuickMatchCanvas : ScreenCanvas
{
    /// <summary>The settings' panel between them.</summary>
    public const float PanelWidth = 920;
    const float FigureWidth = 595;
    const float FigureHeight = 960;

    readonly (Element Place, float Side)[] captains;

    /// <summary>Below them, in the rosters' layer.</summary>
    public readonly List<(Element Button, float Side)> Kits = [];

    public QuickMatchCanvas(SceneObject owner)
        : base(owner)
    {
        Match = aspect =>
            aspect < 2 ? .5f
            : aspect < 2.2f ? .75f
            : 1;
        captains = [(Add(new Element(default)), -1), (Add(new Element(default)), 1)];
    }

    public Element Home => captains[0].Place;
    public Element Away => captains[1].Place;

    /// <summary>How much of each layer shows.</summary>
    public (float Teams, float Rosters, float Settings) Shares { get; private set; } = (0, 1, 0);

    public void Arrange(float teams, float rosters, float settings)
    {
        Shares = (teams, rosters, settings);
        float all = Math.Max(.001f, teams + rosters + settings);
        float Blend(float inTeams, float inRosters, float inSettings) =>
            (inTeams * teams + inRosters * rosters + inSettings * settings) / all;
        // On narrow screens they move together.
        float close = Math.Clamp(170 + (Size.X - 1663) * .206f, 170, 223);
        float aside = (Size.X + PanelWidth) / 4;
        float x = Blend(close, close, aside);
        float bottom = Blend(76, 162, 24);
        float zoom = Blend(.958f, .875f, 1);
        foreach (var (place, side) in captains)
        {
            place.Place = Place.Bottom(side * x, bottom, FigureWidth, FigureHeight);
            place.Zoom = new(zoom);
        }
        foreach (var (button, side) in Kits)
        {
            button.Place = button.Place with { Position = new(side * close, button.Place.Position.Y) };
        }
    }

    protected override void Fitted() => Arrange(Shares.Teams, Shares.Rosters, Shares.Settings);
}
