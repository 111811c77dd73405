using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// One side or corner of the stadium: its building and its people. Both are skipped when the camera stands behind it, or
/// else the near stand would block every view of the match.
/// </summary>
sealed class StandSection(Vector2 front, Vector2 outwards)
{
    /// <summary>A height from which one sees all stands.</summary>
    const float BirdsEye = 75;

    public MeshBuilder Solid { get; private set; } = new();
    public MeshBuilder People { get; private set; } = new();
    public Vector2 Out => outwards;
    public Mesh Building { get; private set; } = null!;
    public Mesh? Crowd { get; private set; }

    public bool IsSeen(View view) =>
        (Vector2.Dot(new Vector2(view.Eye.X, view.Eye.Z) - front, outwards) < -1 || view.Eye.Y > BirdsEye)
        && view.Sees(Building.Low, Building.High + new Vector3(0, 6, 0));

    public void Finish()
    {
        Building = Solid.ToMesh();
        if (People.VertexCount > 0)
        {
            Crowd = People.ToMesh();
        }
        Solid = null!;
        People = null!;
    }
}
