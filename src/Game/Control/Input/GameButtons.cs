namespace Strikora.Control;

/// <summary>
/// The buttons of the game, and the keys and gamepad buttons that press them. <c>MatchControls</c>, <see cref="HintKeys"/>
/// and <c>HelpLayout</c> show these keys to the player.
/// </summary>
public static class GameButtons
{
    public static readonly VirtualButton[] All =
    [
        new("Pass", Key.J, Key.PadSouth),
        new("Shoot", Key.K, Key.PadEast, Key.PadWest),
        new("Special", Key.L, Key.PadNorth, Key.PadShoulderRight, Key.PadTriggerRight),
        new("View", Key.C, Key.PadShoulderLeft),
    ];
}
