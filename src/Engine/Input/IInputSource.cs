namespace Engine;

/// <summary>A source of input: the window's devices, or a script.</summary>
public interface IInputSource
{
    /// <summary>Fills the empty state with the input of this frame.</summary>
    void FillIn(InputState state);

    /// <summary>Returns the character printed on the key that has this capital letter on an American keyboard.</summary>
    char PrintedLetter(char letter) => letter;

    /// <summary>Returns what is printed on the gamepad button that most others call "A", "B", "X", "Y" or "LB".</summary>
    string PrintedButton(string button) => button;
}
