using Engine.Interface;

namespace Strikora.Stage;

// Enters names, by typing or with a gamepad or a finger on the screen's keyboard.
partial class PlaythroughBot
{
    /// <summary>Adds letters to the text of a field.</summary>
    public void AddLetters(TextEntry field, string letters)
    {
        if (!field.IsEditing)
        {
            Press(field);
        }
        if (game.CurrentDevice != InputDevice.Keys)
        {
            foreach (char letter in letters)
            {
                game.Press($"{letter}");
            }
            StayOnScreen("keys-on-the-screen", GlanceSeconds);
            game.Press("label_ok");
            return;
        }
        game.PressKey(Key.End);
        game.Controls.Type(letters);
        game.RunFrames(2);
        game.PressKey(Key.Enter);
    }
}
