using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>One gamepad, as long as it is plugged in.</summary>
sealed unsafe class Gamepad : IDisposable
{
    // Fractions (0 to 1) of a trigger's travel above which it counts as pressed, and below which as released. They differ,
    // since worn triggers tremble.
    const float TriggerDownFraction = .5f;
    const float TriggerUpFraction = .35f;

    const int LeftTriggerButton = (int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT;
    const int RightTriggerButton = LeftTriggerButton + 1;

    static readonly (int Button, Key Key)[] keyMapping =
    [
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, Key.PadSouth),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, Key.PadEast),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST, Key.PadWest),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, Key.PadNorth),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_UP, Key.DPadUp),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_RIGHT, Key.DPadRight),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_DOWN, Key.DPadDown),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_DPAD_LEFT, Key.DPadLeft),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_SHOULDER, Key.PadShoulderLeft),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_SHOULDER, Key.PadShoulderRight),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_BACK, Key.PadSelect),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_START, Key.PadStart),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_LEFT_STICK, Key.PadLeftStickPress),
        ((int)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_RIGHT_STICK, Key.PadRightStickPress),
        (LeftTriggerButton, Key.PadTriggerLeft),
        (RightTriggerButton, Key.PadTriggerRight),
    ];

    readonly SDL_Gamepad* device;
    readonly Buttons buttons = new(RightTriggerButton + 1);

    /// <summary>
    /// Whether each trigger is really held. <see cref="ReleaseAll"/> leaves this as it is, so that a trigger that is held
    /// while the player returns to the window doesn't count as pressed again.
    /// </summary>
    readonly bool[] isTriggerDown = new bool[RightTriggerButton + 1];

    /// <summary>
    /// Whether the stick has been at rest once. The stick is ignored until then, since pedals and similar devices may
    /// appear as a gamepad whose stick is always pushed.
    /// </summary>
    bool hasStickRested;

    /// <summary>
    /// What is printed on the buttons that are called "A", "B", "X", "Y" and "LB" on most gamepads. Can still be read after
    /// the gamepad was unplugged.
    /// </summary>
    public IReadOnlyDictionary<string, string> Labels { get; }

    public Gamepad(SDL_JoystickID id)
    {
        device = SDL_OpenGamepad(id);
        string lower = LabelOf(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_SOUTH, "A");
        Labels = new Dictionary<string, string>
        {
            ["A"] = lower,
            ["B"] = LabelOf(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_EAST, "B"),
            ["X"] = LabelOf(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_WEST, "X"),
            ["Y"] = LabelOf(SDL_GamepadButton.SDL_GAMEPAD_BUTTON_NORTH, "Y"),
            // SDL doesn't know what is printed on the shoulder buttons.
            ["LB"] = lower switch
            {
                "✕" => "L1",
                "B" => "L",
                _ => "LB",
            },
        };
    }

    /// <summary>Returns what is printed on a button, or its usual label if SDL doesn't know that.</summary>
    string LabelOf(SDL_GamepadButton button, string usualLabel) =>
        SDL_GetGamepadButtonLabel(device, button) switch
        {
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_A => "A",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_B => "B",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_X => "X",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_Y => "Y",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CROSS => "✕",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_CIRCLE => "○",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_SQUARE => "□",
            SDL_GamepadButtonLabel.SDL_GAMEPAD_BUTTON_LABEL_TRIANGLE => "△",
            _ => usualLabel,
        };

    public void HandleButton(in SDL_GamepadButtonEvent press) => buttons.Set(press.button, press.down);

    public void Move(in SDL_GamepadAxisEvent axis)
    {
        int trigger = axis.Axis switch
        {
            SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFT_TRIGGER => LeftTriggerButton,
            SDL_GamepadAxis.SDL_GAMEPAD_AXIS_RIGHT_TRIGGER => RightTriggerButton,
            _ => -1,
        };
        if (trigger < 0)
        {
            return;
        }
        bool isDown = IsTriggerDown(axis.value / (float)short.MaxValue, isTriggerDown[trigger]);
        if (isDown != isTriggerDown[trigger])
        {
            isTriggerDown[trigger] = isDown;
            buttons.Set(trigger, isDown);
        }
    }

    public static bool IsTriggerDown(float travel, bool wasDown) =>
        travel > (wasDown ? TriggerUpFraction : TriggerDownFraction);

    public void ReleaseAll() => buttons.ReleaseAll();

    /// <summary>
    /// Adds the gamepad's input to that of the other devices, so that no device releases a button that another one holds.
    /// </summary>
    public void AddTo(InputState state)
    {
        foreach (var (button, key) in keyMapping)
        {
            state[key] |= buttons.IsDownInNextFrame(button);
        }
        var stick = new Vector2(
            Tilt(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX),
            -Tilt(SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY)
        );
        hasStickRested |= stick.Length() < Input.MinDeliberateTilt;
        if (hasStickRested && stick.LengthSquared() > state.Stick.LengthSquared())
        {
            state.Stick = stick;
        }
        state.GamepadCount++;
    }

    float Tilt(SDL_GamepadAxis axis) => SDL_GetGamepadAxis(device, axis) / (float)short.MaxValue;

    public void Dispose() => SDL_CloseGamepad(device);
}
