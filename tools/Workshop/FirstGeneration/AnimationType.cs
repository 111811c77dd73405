namespace Strikora.Workshop;

/// <summary>Kind of animation that a state with an <see cref="UpdatePosition"/> plays.</summary>
public enum AnimationType
{
    Unknown = 0,
    KickOff = 1,
    Dive = 2,
    Catch = 3,
}
