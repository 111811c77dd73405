using Engine.Interface;

namespace Strikora.Stage;

// Names: typed, or on a gamepad picked from the keys on the screen.
partial class Visitor
{
    /// <summary>Adds letters to what stands in a field.</summary>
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
