using System.Text;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The keys, identified by their position on the keyboard, and the text that the player types.</summary>
sealed unsafe class Keyboard
{
    static readonly (SDL_Scancode Place, Key Key)[] keyMapping = [.. PairKeys()];

    readonly Buttons buttons = new((int)SDL_Scancode.SDL_SCANCODE_COUNT);
    readonly StringBuilder typedText = new();

    /// <summary>Whether the player is composing a word with an input method. The game then ignores pressed keys.</summary>
    bool isComposing;

    static IEnumerable<(SDL_Scancode, Key)> PairKeys()
    {
        for (int i = 0; i < 26; i++)
        {
            yield return (SDL_Scancode.SDL_SCANCODE_A + i, Key.A + i);
        }
        for (int i = 0; i < 10; i++)
        {
            // In SDL's order, the digit keys and the number pad both begin with 1 and end with 0.
            yield return (SDL_Scancode.SDL_SCANCODE_1 + i, Key.Digit0 + (i + 1) % 10);
            yield return (SDL_Scancode.SDL_SCANCODE_KP_1 + i, Key.NumPad0 + (i + 1) % 10);
        }
        for (int i = 0; i < 12; i++)
        {
            yield return (SDL_Scancode.SDL_SCANCODE_F1 + i, Key.F1 + i);
        }
        (SDL_Scancode, Key)[] others =
        [
            (SDL_Scancode.SDL_SCANCODE_KP_PLUS, Key.NumPadPlus),
            (SDL_Scancode.SDL_SCANCODE_KP_MINUS, Key.NumPadMinus),
            (SDL_Scancode.SDL_SCANCODE_KP_ENTER, Key.NumPadEnter),
            (SDL_Scancode.SDL_SCANCODE_LEFT, Key.Left),
            (SDL_Scancode.SDL_SCANCODE_RIGHT, Key.Right),
            (SDL_Scancode.SDL_SCANCODE_UP, Key.Up),
            (SDL_Scancode.SDL_SCANCODE_DOWN, Key.Down),
            (SDL_Scancode.SDL_SCANCODE_SPACE, Key.Space),
            (SDL_Scancode.SDL_SCANCODE_RETURN, Key.Enter),
            (SDL_Scancode.SDL_SCANCODE_ESCAPE, Key.Escape),
            (SDL_Scancode.SDL_SCANCODE_TAB, Key.Tab),
            (SDL_Scancode.SDL_SCANCODE_BACKSPACE, Key.Backspace),
            (SDL_Scancode.SDL_SCANCODE_DELETE, Key.Delete),
            (SDL_Scancode.SDL_SCANCODE_INSERT, Key.Insert),
            (SDL_Scancode.SDL_SCANCODE_HOME, Key.Home),
            (SDL_Scancode.SDL_SCANCODE_END, Key.End),
            (SDL_Scancode.SDL_SCANCODE_PAGEUP, Key.PageUp),
            (SDL_Scancode.SDL_SCANCODE_PAGEDOWN, Key.PageDown),
            (SDL_Scancode.SDL_SCANCODE_LSHIFT, Key.Shift),
            (SDL_Scancode.SDL_SCANCODE_RSHIFT, Key.Shift),
            (SDL_Scancode.SDL_SCANCODE_LCTRL, Key.Control),
            (SDL_Scancode.SDL_SCANCODE_RCTRL, Key.Control),
            (SDL_Scancode.SDL_SCANCODE_LALT, Key.Alt),
            (SDL_Scancode.SDL_SCANCODE_COMMA, Key.Comma),
            (SDL_Scancode.SDL_SCANCODE_PERIOD, Key.Period),
            (SDL_Scancode.SDL_SCANCODE_MINUS, Key.Minus),
            (SDL_Scancode.SDL_SCANCODE_EQUALS, Key.Plus),
        ];
        foreach (var pair in others)
        {
            yield return pair;
        }
    }

    public void HandleKey(in SDL_KeyboardEvent key)
    {
        isComposing &= Window.IsTextInputOn;
        if (key.down && isComposing)
        {
            return;
        }
        buttons.Set((int)key.scancode, key.down);
        if (!key.down)
        {
            return;
        }
        if (key.scancode == SDL_Scancode.SDL_SCANCODE_BACKSPACE)
        {
            typedText.Append('\b');
        }
        else if (!Window.IsTextInputOn && !key.repeat)
        {
            TypeWithoutInputMethod(key);
        }
    }

    /// <summary>
    /// Types the character of a key while no text field is being edited. On some screens, this starts the edit.
    /// </summary>
    void TypeWithoutInputMethod(in SDL_KeyboardEvent key)
    {
        const SDL_Keymod Commands = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_LALT | SDL_Keymod.SDL_KMOD_GUI;
        // AltGr types characters and gives no commands, although Windows also reports it as Control.
        bool isCommand = (key.mod & Commands) != 0 && (key.mod & SDL_Keymod.SDL_KMOD_RALT) == 0;
        int letter = (int)SDL_GetKeyFromScancode(key.scancode, key.mod, key_event: false);
        if (!isCommand && Rune.IsValid(letter) && !Rune.IsControl(new(letter)))
        {
            typedText.Append(new Rune(letter).ToString());
        }
    }

    public void AddText(string? text)
    {
        isComposing = false;
        typedText.Append(text);
    }

    public void HandleComposition(string? unfinished) => isComposing = !string.IsNullOrEmpty(unfinished);

    public void ReleaseAll()
    {
        isComposing = false;
        buttons.ReleaseAll();
    }

    public void FillIn(InputState state)
    {
        foreach (var (place, key) in keyMapping)
        {
            state[key] |= buttons.IsDownInNextFrame((int)place);
        }
        if (typedText.Length > 0)
        {
            state.TypedText = typedText.ToString();
            typedText.Clear();
        }
    }

    /// <summary>Returns the character printed on the key that has this letter on an American keyboard.</summary>
    public static char PrintedLetter(char letter)
    {
        var place = SDL_Scancode.SDL_SCANCODE_A + (letter - 'A');
        var printed = (uint)SDL_GetKeyFromScancode(place, SDL_Keymod.SDL_KMOD_NONE, key_event: false);
        // Keyboards for other alphabets, such as Greek, also show the American letter, so that one is returned.
        return printed is > ' ' and <= 'ÿ' ? char.ToUpperInvariant((char)printed) : letter;
    }
}
