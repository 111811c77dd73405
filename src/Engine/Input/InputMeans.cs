namespace Engine;

/// <summary>The input device that the player is using.</summary>
public enum InputMeans
{
    Pointer,
    Keys,
    Gamepad,
}
