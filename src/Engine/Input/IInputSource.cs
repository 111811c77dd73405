namespace Engine;

/// <summary>A source of input: the window's devices, or a script.</summary>
public interface IInputSource
{
    /// <summary>Called once a frame with a cleared state.</summary>
    void Read(InputState state);

    /// <summary>What is printed on the key where an American keyboard has this capital letter.</summary>
    char Printed(char letter) => letter;
}
