namespace Engine;

/// <summary>A source of input: the window's devices, or a script.</summary>
public interface IInputSource
{
    /// <summary>Called once a frame with a cleared state.</summary>
    void Read(InputState state);

    /// <summary>
    /// Returns the character printed on the key that has this capital letter on an American keyboard.
    /// </summary>
    char PrintedLetter(char letter) => letter;
}
