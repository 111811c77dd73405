using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Foundation;

/// <summary>The keyboard on the screen with which a player can write into a text field by gamepad.</summary>
[Order(UpdateOrder.Controls)]
public sealed class OnScreenKeyboard : Component
{
    public const int Columns = 11;
    public const int Rows = 4;

    const string Digits = "1234567890";

    static readonly string[] pages =
    [
        Digits + "-" + "abcdefghijk" + "lmnopqrstuv" + "wxyz'",
        Digits + "-" + "áàâãäåçčéèê" + "ëíìîïñóòôõö" + "øúùûüýßšž'",
        Digits + "-" + "абвгдеёжзий" + "клмнопрстуф" + "хцчшщъыьэюя",
    ];

    public required Canvas canvas;
    public required StateMachine animator;
    public required Label line;
    public required Button[] keys;

    /// <summary>
    /// The buttons for the alphabet, capitals and the space. They are hidden if the field accepts only digits.
    /// </summary>
    public required Button[] letterCommands;

    TextEntry? field;
    int page;
    bool capitals;

    public void Open(TextEntry target)
    {
        field = target;
        page = target.Text.Any(letter => letter is >= 'А' and <= 'я') ? pages.Length - 1 : 0;
        canvas.Shown = canvas.TakesInput = true;
        animator.Set("show");
        Written();
        canvas.Main = keys[target.Rule == EntryRule.Digits ? 0 : Columns];
        Stage.Main.Focus.Set(canvas.Main);
        Input.Interrupt();
    }

    /// <summary>Writes a character into the text field. '\b' deletes the last character.</summary>
    public void Type(char letter)
    {
        field?.Type(letter);
        Written();
        AudioManager.Click();
    }

    public void NextPage()
    {
        page = (page + 1) % pages.Length;
        LabelKeys();
    }

    public void Shift()
    {
        capitals = !capitals;
        LabelKeys();
    }

    public void Close(bool keep)
    {
        Leave();
        Stage.Main.Focus.Set(field);
        field?.EndEdit(keep);
        field = null;
        AudioManager.Click();
    }

    protected override void OnUpdate()
    {
        if (field == null)
        {
            return;
        }
        if (Input.Pressed(Key.PadLeft))
        {
            Type('\b');
        }
        if (Input.Typed != "")
        {
            GiveWay(field);
            return;
        }
        bool isDone = Input.Pressed(Key.PadStart);
        // The back button closes the keyboard, and nothing behind it.
        if (Input.TakeBack() || !field.Visible)
        {
            Close(keep: isDone);
        }
    }

    /// <summary>
    /// Hides the keyboard when the player types on a real one. From then on, the text field reads the real keyboard.
    /// </summary>
    void GiveWay(TextEntry written)
    {
        Leave();
        field = null;
        written.IsWrittenFromOutside = false;
        Stage.Main.Focus.Set(written);
        foreach (char letter in Input.Typed)
        {
            written.Type(letter);
        }
    }

    /// <summary>Starts the closing animation. The screen behind the keyboard can be used at once.</summary>
    void Leave()
    {
        canvas.TakesInput = false;
        animator.Set("hide");
    }

    void Written()
    {
        string text = field?.Text ?? "";
        line.Text = text + "_";
        capitals = text == "" || text[^1] is ' ' or '-';
        LabelKeys();
    }

    void LabelKeys()
    {
        bool isNumber = field?.Rule == EntryRule.Digits;
        foreach (var command in letterCommands)
        {
            command.Shown = !isNumber;
        }
        string letters = isNumber ? Digits : pages[page];
        letters = capitals ? letters.ToUpperInvariant() : letters;
        for (int i = 0; i < keys.Length; i++)
        {
            keys[i].Shown = i < letters.Length;
            keys[i].Text = i < letters.Length ? letters[i..(i + 1)] : "";
        }
    }
}
