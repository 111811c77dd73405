using Engine.Desktop;
using SDL;
using static SDL.SDL3;

namespace Strikora.Tests.Engine;

/// <summary>Gamepads that SDL emulates, connected to the devices of a game without a window.</summary>
sealed unsafe class VirtualGamepads : IDisposable
{
    readonly InputDevices devices = new();
    readonly HashSet<SDL_JoystickID> pluggedIn = [];

    public VirtualGamepads() => Assert.True(SDL_Init(SDL_InitFlags.SDL_INIT_GAMEPAD), SDL_GetError());

    /// <summary>What is printed on the buttons that most gamepads call A, B, X, Y and LB.</summary>
    public string[] PrintedButtons => [.. new[] { "A", "B", "X", "Y", "LB" }.Select(devices.PrintedButton)];

    public SDL_JoystickID PlugIn(int maker, int product)
    {
        var kind = new SDL_VirtualJoystickDesc
        {
            version = (uint)sizeof(SDL_VirtualJoystickDesc),
            type = (ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD,
            vendor_id = (ushort)maker,
            product_id = (ushort)product,
            nbuttons = (ushort)SDL_GamepadButton.SDL_GAMEPAD_BUTTON_COUNT,
            naxes = (ushort)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_COUNT,
        };
        var id = SDL_AttachVirtualJoystick(&kind);
        pluggedIn.Add(id);
        HandleEvents();
        return id;
    }

    public void Unplug(SDL_JoystickID id)
    {
        Assert.True(SDL_DetachVirtualJoystick(id), SDL_GetError());
        HandleEvents();
    }

    public void PressAnyButton(SDL_JoystickID id)
    {
        SDL_SetJoystickVirtualButton(SDL_GetJoystickFromID(id), 0, down: true);
        HandleEvents();
    }

    void HandleEvents()
    {
        SDL_Event next;
        while (SDL_PollEvent(&next))
        {
            // Real gamepads of whoever runs the tests are ignored.
            if (pluggedIn.Contains(next.gdevice.which))
            {
                devices.HandleEvent(next);
            }
        }
    }

    public void Dispose()
    {
        devices.Close();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_GAMEPAD);
    }
}
