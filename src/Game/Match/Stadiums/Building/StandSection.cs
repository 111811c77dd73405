using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// One side or corner of the stadium with its spectators. It isn't drawn when the camera is behind it, because the near
/// stand would block every view of the match.
/// </summary>
sealed class StandSection(Vector2 frontPoint, Vector2 outwards)
{
    /// <summary>Camera height in units from which all sections are drawn.</summary>
    const float MinHeightToDrawAllSections = 75;

    public MeshBuilder StructureBuilder { get; private set; } = new();
    public MeshBuilder CrowdBuilder { get; private set; } = new();
    public Vector2 Outwards => outwards;
    public Mesh StructureMesh { get; private set; } = null!;
    public Mesh? Crowd { get; private set; }

    public bool IsSeen(View view) =>
        (
            Vector2.Dot(new Vector2(view.CameraPosition.X, view.CameraPosition.Z) - frontPoint, outwards) < -1
            || view.CameraPosition.Y > MinHeightToDrawAllSections
        ) && view.Sees(StructureMesh.Low, StructureMesh.High + new Vector3(0, 6, 0));

    public void Finish()
    {
        StructureMesh = StructureBuilder.ToMesh();
        if (CrowdBuilder.VertexCount > 0)
        {
            Crowd = CrowdBuilder.ToMesh();
        }
        StructureBuilder = null!;
        CrowdBuilder = null!;
    }
}
