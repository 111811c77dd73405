using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Elements that follow the players over the pitch: arrowheads, power meter and names.</summary>
static class PlayerMarksLayout
{
    static readonly Colour opponentName = new(255, 190, 170);

    public static PlayerSelector BuildOwnMark() => BuildMark("Player mark", Colours.QuickMatch);

    public static PlayerSelector BuildOpponentMark() => BuildMark("Opponent mark", Colours.Alert);

    public static PowerBooster BuildPowerMeter()
    {
        var owner = new SceneObject("Power meter");
        var canvas = ScreenCanvas.Overlay(owner, CanvasOrder.PlayerMarks);
        var frame = canvas.Add(new Element(Following(210, 38)));
        frame.Add(new Shape(Place.Fill(), Colours.Dark, radius: 8, Brush.Lean));
        return owner.Add(
            new PowerBooster
            {
                mainCanvas = canvas,
                rect = frame,
                shotPowerSlider = frame.Add(new PowerBar(Place.Inset(6))),
                unit = MatchOverlay.Unit,
            }
        );
    }

    public static PlayerNameDisplay BuildNames()
    {
        var owner = new SceneObject("Names");
        var names = ScreenCanvas.Overlay(owner, CanvasOrder.PlayerMarks, shown: true);
        var timer = ScreenCanvas.Overlay(owner, CanvasOrder.PlayerMarks);
        var plate = timer.Add(new Plate(Following(72, 64)) { Radius = 12 });
        return owner.Add(
            new PlayerNameDisplay
            {
                playerName = AddName(names, Colour.White),
                enemyPlayerName = AddName(names, opponentName),
                brankarTimerCanvas = timer,
                brankarTimerPlate = plate,
                brankarTimerText = plate.AddLabel(Place.Fill(), TextStyle.Number, TextAlign.Centre, Colours.Ink),
            }
        );
    }

    static PlayerSelector BuildMark(string name, Colour colour)
    {
        var owner = new SceneObject(name);
        var canvas = ScreenCanvas.Overlay(owner, CanvasOrder.PlayerMarks, shown: true);
        return owner.Add(
            new PlayerSelector { canvas = canvas, mark = canvas.Add(new Arrowhead(Following(44, 36), colour)).Hidden() }
        );
    }

    public static Label AddName(Canvas canvas, Colour colour)
    {
        var name = canvas.AddLabel(Place.Middle(0, 0, 320, 40), TextStyle.Note, TextAlign.Centre, colour).Hidden();
        name.Paragraph.Outline = 4;
        name.Paragraph.OutlineColour = Colours.Ink;
        return name;
    }

    /// <summary>
    /// Creates a place whose position is the element's centre, measured from the upper left corner of the canvas.
    /// </summary>
    static Place Following(float width, float height) => Place.TopLeft(0, 0, width, height) with { Pivot = new(.5f) };
}
