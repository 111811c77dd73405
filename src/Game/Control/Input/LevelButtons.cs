namespace Strikora.Control;

/// <summary>The buttons that a level offers in addition to the stick.</summary>
[Flags]
public enum LevelButtons
{
    None = 0,
    Pass = 1,
    Shoot = 2,
    Special = 4,

    /// <summary>The goalkeeper's buttons for a dive to the left and to the right.</summary>
    Dive = 8,

    /// <summary>Removes the stick, so that the player can't run.</summary>
    NoStick = 16,

    /// <summary>The opponents have the ball, so the buttons read "Switch", "Tackle" and "Slide".</summary>
    Defending = 32,

    /// <summary>There is nobody to tackle, so the buttons read "Pass", "Shoot" and "Special" also without the ball.</summary>
    NoOpponents = 64,
}
