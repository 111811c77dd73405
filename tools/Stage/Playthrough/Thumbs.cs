using Engine.Interface;

namespace Strikora.Stage;

/// <summary>
/// Plays with two thumbs on a touch screen what a bot plays with a gamepad: the left thumb moves the stick on the screen, the
/// right one presses the buttons.
/// </summary>
sealed class Thumbs : IInputSource, IDisposable
{
    const int LeftThumb = 0;
    const int RightThumb = 1;

    /// <summary>Where the right thumb taps if the screen has no buttons, as a fraction of the screen's size.</summary>
    static readonly Vector2 tapPosition = new(.5f, .35f);

    readonly IInputSource gamepad = Input.Source;
    readonly InputState gamepadState = new();

    /// <summary>Where the left thumb has touched the stick, or null while the thumb is lifted.</summary>
    Vector2? stickCentre;

    /// <summary>Where the right thumb presses, or null while the thumb is lifted.</summary>
    Vector2? pressPosition;

    /// <summary>The button that the right thumb presses, or will press as soon as it has been lifted from the last one.</summary>
    string? button;
    readonly HashSet<string> heldOnGamepad = [];

    public Thumbs() => Input.Source = this;

    public void Dispose() => Input.Source = gamepad;

    void IInputSource.FillIn(InputState state)
    {
        gamepadState.Clear();
        gamepad.FillIn(gamepadState);
        MoveLeftThumb(state);
        MoveRightThumb(state);
    }

    void MoveLeftThumb(InputState state)
    {
        if (gamepadState.Stick == default || PlayerInputManager.instance is not { IsHidden: false } controls)
        {
            stickCentre = null;
            return;
        }
        var stick = controls.Joystick;
        if (stickCentre is not { } centre)
        {
            stickCentre = centre = VisibleScreen.CentrePixelOf(stick.ring);
            state.Touches.Add((LeftThumb, centre));
            return;
        }
        float reach = stick.maxDeflection * stick.touchArea.Canvas!.PixelsPerUnit;
        state.Touches.Add((LeftThumb, centre + gamepadState.Stick * new Vector2(reach, -reach)));
    }

    /// <summary>The thumb can press only one button. For the next one, it is first lifted.</summary>
    void MoveRightThumb(InputState state)
    {
        bool wasDown = pressPosition != null;
        if (FindNewPress() is { } newPress)
        {
            button = newPress;
            pressPosition = null;
        }
        else if (wasDown && !heldOnGamepad.Contains(button!))
        {
            button = null;
            pressPosition = null;
        }
        if (!wasDown && button != null)
        {
            pressPosition = FindPointOn(button);
        }
        if (pressPosition is { } position)
        {
            state.Touches.Add((RightThumb, position));
        }
    }

    string? FindNewPress()
    {
        string? newPress = null;
        foreach (var (name, keys) in GameButtons.All)
        {
            if (!Array.Exists(keys, key => gamepadState[key]))
            {
                heldOnGamepad.Remove(name);
            }
            else if (heldOnGamepad.Add(name))
            {
                newPress = name;
            }
        }
        return newPress;
    }

    static Vector2 FindPointOn(string button)
    {
        var controls = PlayerInputManager.instance;
        Element?[] choice =
            controls is not { BlockInput: false } ? []
            : button == "Pass" ? [controls.passButton, controls.jumpLeftButton]
            : button == "Shoot" ? [controls.shootButton, controls.jumpRightButton]
            : [controls.specialButton];
        var point = choice
            .OfType<Element>()
            .Select(VisibleScreen.FindClickablePixel)
            .FirstOrDefault(point => point != null);
        return point ?? Device.ScreenSize * tapPosition;
    }
}
