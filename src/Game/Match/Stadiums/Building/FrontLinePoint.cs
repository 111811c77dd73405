namespace Strikora.Match;

/// <summary>
/// A point on the front line of a stand, with the direction away from the pitch, and whether an aisle starts there.
/// </summary>
readonly record struct FrontLinePoint(Vector2 Position, Vector2 Outwards, bool StartsAisle)
{
    public Vector3 PointAt(float outwards, float up) =>
        new(Position.X + Outwards.X * outwards, up, Position.Y + Outwards.Y * outwards);
}
