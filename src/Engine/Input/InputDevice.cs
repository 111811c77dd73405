namespace Engine;

/// <summary>What a player uses to play. Hints name only what is on the device.</summary>
public enum InputDevice
{
    Mouse,
    Touch,
    Keys,
    Gamepad,
}
