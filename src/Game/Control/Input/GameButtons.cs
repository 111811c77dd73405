namespace Strikora.Control;

/// <summary>The buttons of the game, and the keys and gamepad buttons that press them.</summary>
public static class GameButtons
{
    public static readonly VirtualButton[] All =
    [
        new("Pass", Key.J, Key.PadDown),
        new("Shoot", Key.K, Key.PadRight, Key.PadLeft),
        new("Special", Key.L, Key.PadUp, Key.PadShoulderRight, Key.PadTriggerRight),
        new("View", Key.C, Key.PadShoulderLeft),
    ];
}
