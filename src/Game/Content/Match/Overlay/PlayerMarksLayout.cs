using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Elements that follow the players over the pitch: arrowheads, power meter and names.</summary>
static class PlayerMarksLayout
{
    static readonly Colour opponentNameColour = new(255, 190, 170);

    public static PlayerSelector BuildOwnMark() => BuildMark("Player mark", Colours.QuickMatch);

    public static PlayerSelector BuildOpponentMark() => BuildMark("Opponent mark", Colours.Alert);

    public static PowerBooster BuildPowerMeter()
    {
        var owner = new SceneObject("Power meter");
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.PlayerMarkers);
        var frame = canvas.Add(new Element(CentredPlace(210, 38)));
        frame.Add(new Shape(Place.Fill(), Colours.Dark, radius: 8, Brush.DefaultSlant));
        return owner.Add(
            new PowerBooster
            {
                mainCanvas = canvas,
                rect = frame,
                shotPowerSlider = frame.Add(new PowerBar(Place.Inset(6))),
                canvasScale = MatchOverlayConstants.ClockAndMeterScale,
            }
        );
    }

    public static PlayerNameDisplay BuildNames()
    {
        var owner = new SceneObject("Names");
        var names = ScreenCanvas.CreateOverlay(owner, CanvasOrder.PlayerMarkers, shown: true);
        var timer = ScreenCanvas.CreateOverlay(owner, CanvasOrder.PlayerMarkers);
        var plate = timer.Add(new SlantedPlate(CentredPlace(72, 64)) { Radius = 12 });
        return owner.Add(
            new PlayerNameDisplay
            {
                playerName = AddName(names, Colour.White),
                enemyPlayerName = AddName(names, opponentNameColour),
                brankarTimerCanvas = timer,
                brankarTimerBackground = plate,
                brankarTimerText = plate.AddLabel(Place.Fill(), TextStyle.Number, TextAlign.Centre, Colours.DarkBlue),
            }
        );
    }

    static PlayerSelector BuildMark(string name, Colour colour)
    {
        var owner = new SceneObject(name);
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.PlayerMarkers, shown: true);
        return owner.Add(
            new PlayerSelector
            {
                canvas = canvas,
                mark = canvas.Add(new Arrowhead(CentredPlace(44, 36), colour)).Hidden(),
            }
        );
    }

    public static Label AddName(Canvas canvas, Colour colour)
    {
        var name = canvas.AddLabel(Place.Centre(0, 0, 320, 40), TextStyle.Note, TextAlign.Centre, colour).Hidden();
        name.Paragraph.OutlineWidth = 4;
        name.Paragraph.OutlineColour = Colours.DarkBlue;
        return name;
    }

    /// <summary>
    /// Creates a place for an element that is centred on a point, measured from the upper left corner of the canvas.
    /// </summary>
    static Place CentredPlace(float width, float height) =>
        Place.TopLeft(0, 0, width, height) with
        {
            Pivot = new(.5f),
        };
}
