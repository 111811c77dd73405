namespace Strikora.Match;

/// <summary>One corner flag: where everybody and everything is when a corner is taken there.</summary>
public sealed record StadiumCorner(Transform CameraPosition, Transform PlayerPosition, Transform BallPosition);
