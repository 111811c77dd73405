namespace Strikora.Workshop;

/// <summary>What a state with an <see cref="UpdatePosition"/> shows.</summary>
public enum AnimationType
{
    Unknown = 0,
    KickOff = 1,
    Dive = 2,
    Catch = 3,
}
