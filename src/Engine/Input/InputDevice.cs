namespace Engine;

public enum InputDevice
{
    Pointer,
    Keys,
    Gamepad,
}
