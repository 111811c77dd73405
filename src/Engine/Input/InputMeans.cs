namespace Engine;

/// <summary>With what the player plays.</summary>
public enum InputMeans
{
    Pointer,
    Keys,
    Gamepad,
}
