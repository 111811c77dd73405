namespace Strikora.Match;

/// <summary>All that shapes a flight: a recording made with another ball, pitch or gravity is worth nothing.</summary>
public sealed record BallNature(float Mass, float Drag, float AngularDrag, float Radius, float Bounciness, float Friction,
    float PitchBounciness, float PitchFriction, float Gravity, float Step);
