namespace Engine;

/// <summary>The input device that the player is using.</summary>
public enum InputDevice
{
    Pointer,
    Keys,
    Gamepad,
}
