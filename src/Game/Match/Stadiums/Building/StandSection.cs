using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// One side or corner of the stadium with its spectators. It isn't drawn when the camera is behind it, because the near
/// stand would block every view of the match.
/// </summary>
sealed class StandSection(Vector2 front, Vector2 outwards)
{
    /// <summary>Camera height in units from which all sections are drawn.</summary>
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
