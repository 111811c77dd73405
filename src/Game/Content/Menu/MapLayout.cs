using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>
/// What all map screens share: the background, the map, the kit button, and the panel with its title and button.
/// </summary>
static class MapLayout
{
    /// <summary>Place of a page in the panel, between the panel's title and its button.</summary>
    public static readonly Place PagePlace = Place.Fill(Spacing.PanelPadding, 124, Spacing.PanelPadding, 190);

    /// <summary>Place of the picture on a page. The caption of one or two sentences lies below the picture.</summary>
    public static readonly Place PicturePlace = Place.Fill(bottom: CaptionHeight + 16);
    public static readonly Place CaptionPlace = Place.BottomRow(0, 0, 0, CaptionHeight);

    public const float ContentWidth = MapPanel.Width - 2 * Spacing.PanelPadding;

    const float CaptionHeight = 150;

    /// <summary>Distance that the background moves while the map scrolls from one end to the other.</summary>
    const float ParallaxDistance = 160;

    /// <param name="addBehindPanel">
    /// Adds what lies in front of the map but behind the panel, such as a star bar or a ladder.
    /// </param>
    public static MapParts Build(
        SceneObject owner,
        Fill background,
        Colour colour,
        Vector2 mapSize,
        Action<ScreenCanvas>? addBehindPanel = null
    )
    {
        var canvas = new ScreenCanvas(owner);
        var farLayer = canvas.Add(new Element(Place.Fill(right: mapSize.X > 0 ? -ParallaxDistance : 0)));
        farLayer.Add(new Backdrop(background, colour, glowOpacity: .2f));
        var map = canvas.Add(new MapView(mapSize));
        var farPlace = farLayer.Place;
        map.Scrolled += () =>
            farLayer.Place = farPlace with
            {
                Position = farPlace.Position - new Vector2(ParallaxDistance * map.NormalisedPosition.X, 0),
            };

        var kitButton = canvas.Add(
            Button.CreateIconButton(Place.BottomLeft(Spacing.ScreenMargin + 8, 40, 88, 76), "kit", size: 44)
        );
        addBehindPanel?.Invoke(canvas);

        var panel = canvas.Add(new MapPanel());
        var close = panel.AddIconButton(
            Place.TopRight(32, 34, 76, 64),
            "close",
            iconSize: 28,
            panel.MakeWindowAction((MapScreen screen) => screen.ScrollViewClicked())
        );
        close.TakesFocus = false;
        var playPlace = Place.Bottom(0, 64, 568, Spacing.MainButtonHeight);
        return new MapParts
        {
            Canvas = canvas,
            Map = map,
            Panel = panel,
            Title = panel.AddLabel(
                Place.TopLeft(Spacing.PanelPadding, 32, ContentWidth - 80, 72),
                TextStyle.PanelTitle
            ),
            PlayButton = panel.Add(new PlayButton(playPlace, colour, playCost: 0) { HasShine = true }),
            PlayButtonNote = panel.AddLabel(Place.Bottom(0, 18, 568, 34), TextStyle.Note, TextAlign.Centre),
            KitButton = kitButton,
        };
    }
}
