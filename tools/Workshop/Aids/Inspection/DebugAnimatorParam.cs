namespace Strikora.Workshop;

/// <summary>
/// Values of a player's controller for a development panel. <c>TurnDot</c> is the cosine of the remaining turn, <c>XDot</c>
/// the step forwards, <c>ZDot</c> the step to the right, and <c>Vybeh</c> a goalkeeper's rush out of the goal.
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
