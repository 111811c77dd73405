namespace Strikora.Match;

/// <summary>
/// A point on the front line of a stand, with the direction away from the pitch, and whether an aisle starts there.
/// </summary>
readonly record struct Station(Vector2 At, Vector2 Out, bool Aisle)
{
    public Vector3 Point(float outwards, float up) => new(At.X + Out.X * outwards, up, At.Y + Out.Y * outwards);
}
