using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The mouse over the game's window, in pixels from its upper left. A finger on a touch screen counts as one.</summary>
sealed class Mouse
{
    static readonly (int Button, Key Key)[] keys =
    [
        ((int)SDLButton.SDL_BUTTON_LEFT, Key.MouseLeft),
        ((int)SDLButton.SDL_BUTTON_MIDDLE, Key.MouseMiddle),
        ((int)SDLButton.SDL_BUTTON_RIGHT, Key.MouseRight),
    ];

    readonly Buttons buttons = new(byte.MaxValue + 1);

    /// <summary>Where the clicks were that wait for their frame. The mouse may be elsewhere by then.</summary>
    readonly Queue<Vector2> clicks = new(Buttons.MostWaiting);

    /// <summary>Outside, until it first comes over the window.</summary>
    Vector2 place = -Vector2.One;
    Vector2 shownPlace = -Vector2.One;
    bool wasClicked;
    float wheel;

    public void Move(in SDL_MouseMotionEvent to) => place = new Vector2(to.x, to.y) * Window.Density;

    public void Press(in SDL_MouseButtonEvent press)
    {
        place = new Vector2(press.x, press.y) * Window.Density;
        bool isClick = press.down && press.Button == SDLButton.SDL_BUTTON_LEFT;
        // A finger on the screen may hold it already.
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

    /// <summary>The arrow would stand in the picture of whoever plays by keys or gamepad: the mouse brings it back.</summary>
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
