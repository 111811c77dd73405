namespace Strikora.Workshop;

/// <summary>
/// The values of a player's controller that a development panel can show. <c>Vybeh</c> is the run onto the pitch.
/// </summary>
public enum DebugAnimatorParam
{
    None = 0,
    Direction = 1,
    Speed = 2,
    Angle = 3,
    Passing = 4,
    Shooting = 5,
    Trick = 6,
    IdlePivot = 7,
    LocomotionPivot = 8,
    TurnDot = 9,
    XDot = 10,
    ZDot = 11,
    Tackling = 12,
    Vybeh = 13,
}
