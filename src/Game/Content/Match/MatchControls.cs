using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>Stick and buttons, as large as thumbs need them.</summary>
static class MatchControls
{
    static ActionHint Pass => new("J", "A", Colours.Claim);
    static ActionHint Shoot => new("K", "B", Colours.Alert);
    static ActionHint Special => new("L", "Y", Colours.Shop);

    public static readonly Template Template = new("Controls", Build);

    static void Build(SceneObject root)
    {
        var canvas = root.AddCanvas(
            new Canvas
            {
                Match = Canvas.Whole,
                Order = CanvasOrder.Controls,
                Shown = false,
                TakesFocus = false,
            }
        );

        // The stick may land anywhere low on the left; the rest of the pitch stays free for taps.
        var area = canvas.Add(new Element(Place.BottomLeft(0, 0, 760, 620)));
        var ring = area.Add(new StickRing(Place.BottomLeft(96, 84, 320, 320)));
        var knob = ring.Add(new StickKnob(Place.Middle(0, 0, 140, 140)));
        var stick = root.Add(
            new JoystickEventHandler
            {
                area = area,
                ring = ring,
                knob = knob,
                reach = 120,
                useFPSAgnosticInput = false,
            }
        );

        ControlButton Disc(
            Place place,
            Colour colour,
            string icon,
            string withBall,
            string without,
            float type,
            int column,
            ActionHint hint
        )
        {
            var disc = canvas.Add(new DiscButton(place, colour, icon, column, hint));
            disc.hasBallText = disc.AddWords(root, withBall, type);
            disc.hasNoBallText = disc.AddWords(root, without, type);
            disc.SetHasBall(false);
            return disc;
        }

        var shoot = Disc(
            Place.BottomRight(74, 94, 226, 226),
            Colours.QuickMatch,
            "shoot",
            "controls_shoot",
            "controls_tackle",
            42,
            1,
            Shoot
        );
        var pass = Disc(
            Place.BottomRight(338, 60, 178, 178),
            Colour.White,
            "pass",
            "controls_pass",
            "controls_switch",
            34,
            2,
            Pass
        );
        var special = Disc(
            Place.BottomRight(70, 360, 160, 160),
            Colours.Season,
            "trick",
            "controls_special",
            "controls_slide",
            32,
            0,
            Special
        );
        var left = Disc(
            Place.BottomRight(338, 60, 178, 178),
            Colour.White,
            "back",
            "controls_left",
            "controls_left",
            34,
            1,
            Pass
        );
        var right = Disc(
            Place.BottomRight(74, 94, 226, 226),
            Colours.QuickMatch,
            "next",
            "controls_right",
            "controls_right",
            42,
            0,
            Shoot
        );
        left.Shown = right.Shown = false;
        root.Add(
            new ControlButtons
            {
                passButton = pass,
                shootButton = shoot,
                specialButton = special,
                jumpLeftButton = left,
                jumpRightButton = right,
            }
        );
        root.Add(
            new PlayerInputManager
            {
                mainCanvas = canvas,
                joystick = stick,
                passButton = pass,
                shootButton = shoot,
                specialButton = special,
                jumpLeftButton = left,
                jumpRightButton = right,
            }
        );
    }
}
