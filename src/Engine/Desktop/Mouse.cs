using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// The mouse in the game's window. Positions are in pixels from the upper left corner. A finger on a touch screen
/// counts as a mouse.
/// </summary>
sealed class Mouse
{
    static readonly (int Button, Key Key)[] keyMapping =
    [
        ((int)SDLButton.SDL_BUTTON_LEFT, Key.MouseLeft),
        ((int)SDLButton.SDL_BUTTON_MIDDLE, Key.MouseMiddle),
        ((int)SDLButton.SDL_BUTTON_RIGHT, Key.MouseRight),
    ];

    readonly Buttons buttons = new(byte.MaxValue + 1);

    /// <summary>Positions of clicks that no frame has handled yet, stored since the mouse may have moved on.</summary>
    readonly Queue<Vector2> waitingClicks = new(Buttons.MaxWaitingPresses);

    /// <summary>Position of the mouse. Lies outside the window until the mouse first enters it.</summary>
    Vector2 position = -Vector2.One;
    Vector2 lastPosition = -Vector2.One;
    bool wasClicked;
    float wheelSteps;

    public void Move(in SDL_MouseMotionEvent to) => position = new Vector2(to.x, to.y) * Window.PixelDensity;

    public void HandleButton(in SDL_MouseButtonEvent press)
    {
        position = new Vector2(press.x, press.y) * Window.PixelDensity;
        bool isClick = press.down && press.Button == SDLButton.SDL_BUTTON_LEFT;
        // A finger on a touch screen may already be pressing the left button.
        if (isClick && !buttons.IsHeld(press.button) && waitingClicks.Count < Buttons.MaxWaitingPresses)
        {
            waitingClicks.Enqueue(position);
        }
        buttons.Set(press.button, press.down);
    }

    public void TurnWheel(in SDL_MouseWheelEvent by) => wheelSteps += by.y;

    public void ReleaseAll()
    {
        buttons.ReleaseAll();
        waitingClicks.Clear();
    }

    public void FillIn(InputState state)
    {
        foreach (var (button, key) in keyMapping)
        {
            state[key] = buttons.IsDownInNextFrame(button);
        }
        bool isClicked = state[Key.MouseLeft];
        state.PointerPosition = isClicked && !wasClicked && waitingClicks.TryDequeue(out var click) ? click : position;
        wasClicked = isClicked;
        state.WheelSteps = wheelSteps;
        wheelSteps = 0;
    }

    /// <summary>Hides the mouse cursor while the player uses keys or a gamepad. Moving the mouse shows it again.</summary>
    public void ShowOrHideCursor(InputState state)
    {
        bool isUsed = state.PointerPosition != lastPosition || state[Key.MouseLeft];
        lastPosition = state.PointerPosition;
        if (isUsed && !SDL_CursorVisible())
        {
            SDL_ShowCursor();
        }
        else if (!isUsed && state.IsAnyDown && SDL_CursorVisible())
        {
            SDL_HideCursor();
        }
    }
}
