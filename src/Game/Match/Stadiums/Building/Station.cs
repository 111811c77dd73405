namespace Strikora.Match;

/// <summary>A place on the front line of a stand: where, which way is outwards, and whether an aisle starts here.</summary>
readonly record struct Station(Vector2 At, Vector2 Out, bool Aisle)
{
    public Vector3 Point(float outwards, float up) => new(At.X + Out.X * outwards, up, At.Y + Out.Y * outwards);
}
