using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>
/// The mouse in the game's window. Positions are in pixels from the upper left corner. A finger on a touch screen
/// counts as a mouse.
/// </summary>
sealed class Mouse
{
    static readonly (int Button, Key Key)[] keys =
    [
        ((int)SDLButton.SDL_BUTTON_LEFT, Key.MouseLeft),
        ((int)SDLButton.SDL_BUTTON_MIDDLE, Key.MouseMiddle),
        ((int)SDLButton.SDL_BUTTON_RIGHT, Key.MouseRight),
    ];

    readonly Buttons buttons = new(byte.MaxValue + 1);

    /// <summary>Positions of the clicks that no frame has handled yet. The mouse may have moved since.</summary>
    readonly Queue<Vector2> clicks = new(Buttons.MostWaiting);

    /// <summary>Position of the mouse. Lies outside the window until the mouse first enters it.</summary>
    Vector2 place = -Vector2.One;
    Vector2 shownPlace = -Vector2.One;
    bool wasClicked;
    float wheel;

    public void Move(in SDL_MouseMotionEvent to) => place = new Vector2(to.x, to.y) * Window.Density;

    public void Press(in SDL_MouseButtonEvent press)
    {
        place = new Vector2(press.x, press.y) * Window.Density;
        bool isClick = press.down && press.Button == SDLButton.SDL_BUTTON_LEFT;
        // A finger on the screen may already hold the button.
        if (isClick && !buttons.IsHeld(press.button) && clicks.Count < Buttons.MostWaiting)
        {
            clicks.Enqueue(place);
        }
        buttons.Set(press.button, press.down);
    }

    public void Turn(in SDL_MouseWheelEvent by) => wheel += by.y;

    public void LetGo() => buttons.LetGo();

    public void Read(InputState state)
    {
        foreach (var (button, key) in keys)
        {
            state[key] = buttons.Next(button);
        }
        bool isClicked = state[Key.MouseLeft];
        state.Pointer = isClicked && !wasClicked && clicks.TryDequeue(out var click) ? click : place;
        wasClicked = isClicked;
        state.Wheel = wheel;
        wheel = 0;
    }

    /// <summary>
    /// Hides the mouse cursor while the player uses keys or a gamepad. Moving the mouse shows it again.
    /// </summary>
    public void ShowOrHide(InputState state)
    {
        bool isUsed = state.Pointer != shownPlace || state[Key.MouseLeft];
        shownPlace = state.Pointer;
        if (isUsed && !SDL_CursorVisible())
        {
            SDL_ShowCursor();
        }
        else if (!isUsed && state.AnyDown && SDL_CursorVisible())
        {
            SDL_HideCursor();
        }
    }
}
