using Engine.Interface;

namespace Strikora.Stage;

// Entering names, by typing or with a gamepad on the screen's keyboard.
partial class Visitor
{
    /// <summary>Adds letters to the text of a field.</summary>
    public void Write(TextEntry field, string letters)
    {
        if (!field.IsEditing)
        {
            Press(field);
        }
        if (game.Means == InputMeans.Gamepad)
        {
            foreach (char letter in letters)
            {
                game.Press($"{letter}");
            }
            Read("keys-on-the-screen", GlanceSeconds);
            game.Press("label_ok");
            return;
        }
        game.Strike(Key.End);
        game.Player.Type(letters);
        game.Frames(2);
        game.Strike(Key.Enter);
    }
}
