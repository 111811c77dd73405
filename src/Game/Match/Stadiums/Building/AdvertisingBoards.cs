using Engine.Drawing;

namespace Strikora.Match;

/// <summary>The advertising boards on one side of the pitch.</summary>
sealed class AdvertisingBoards(Vector2 pointOnLine, Vector2 outwards)
{
    const int AdvertisementCount = 8;
    const float Height = 2.9f;
    const float GapAboveGround = .15f;
    const float BoardLength = 23;

    static readonly Colour frame = new(206, 210, 218);

    public Mesh FrontMesh { get; private set; } = null!;
    public Mesh BackMesh { get; private set; } = null!;

    /// <summary>
    /// Whether a view is in front of the boards. Only then are the boards' backs drawn. Seen from behind, they would block
    /// the match camera's view.
    /// </summary>
    public bool IsSeenFromFront(View view) =>
        Vector2.Dot(new Vector2(view.CameraPosition.X, view.CameraPosition.Z) - pointOnLine, outwards) < -1;

    /// <summary>
    /// Builds boards along one or more lines, which run from left to right as seen from the pitch. <c>First</c> is the
    /// number of the advertisement on a line's first board.
    /// </summary>
    public static AdvertisingBoards Build(
        Vector2 outwards,
        LightBaker baker,
        params (Vector2 From, Vector2 To, int First)[] lines
    )
    {
        MeshBuilder faces = new();
        MeshBuilder backs = new();
        foreach (var (from, to, firstAdvertisement) in lines)
        {
            Add(faces, backs, from, to, outwards, firstAdvertisement, baker);
        }
        return new(lines[0].From, outwards) { FrontMesh = faces.ToMesh(), BackMesh = backs.ToMesh() };
    }

    static void Add(
        MeshBuilder faces,
        MeshBuilder backs,
        Vector2 from,
        Vector2 to,
        Vector2 outwards,
        int firstAdvertisement,
        LightBaker baker
    )
    {
        float length = (to - from).Length();
        int count = Math.Max(1, (int)MathF.Round(length / BoardLength));
        // A short board shows only the centre of the advertisement, slightly compressed, so that the whole name fits.
        float cut = MathF.Max(0, 1 - length / BoardLength * 1.25f) / 2;
        Vector3 face = new(-outwards.X, .12f, -outwards.Y);
        Vector3 behind = new(outwards.X, 0, outwards.Y);
        Vector3 slant = behind * .35f;
        Vector3 thickness = slant + behind * .3f;
        Vector3 up = new Vector3(0, Height, 0) + slant;
        Vector3 along = new((to.X - from.X) / length, 0, (to.Y - from.Y) / length);
        End(from, -along);
        End(to, along);
        for (int i = 0; i < count; i++)
        {
            Vector2 start = Maths.Lerp(from, to, (float)i / count);
            Vector2 end = Maths.Lerp(from, to, (i + 1f) / count);
            Vector3 startFoot = new(start.X, GapAboveGround, start.Y);
            Vector3 endFoot = new(end.X, GapAboveGround, end.Y);
            float top = (firstAdvertisement + i) % AdvertisementCount / (float)AdvertisementCount;
            float bottom = top + 1f / AdvertisementCount;
            faces.AddFace(
                Vertex(startFoot, cut, bottom),
                Vertex(endFoot, 1 - cut, bottom),
                Vertex(endFoot + up, 1 - cut, top),
                Vertex(startFoot + up, cut, top)
            );
            backs.AddQuad(
                startFoot + up,
                endFoot + up,
                endFoot + up + thickness,
                startFoot + up + thickness,
                Vector3.UnitY,
                frame,
                baker.PackedLightAt
            );
            backs.AddQuad(
                startFoot + thickness * 2,
                endFoot + thickness * 2,
                endFoot + up + thickness,
                startFoot + up + thickness,
                behind,
                new(44, 82, 150),
                baker.PackedLightAt,
                StadiumBuilding.CladdingTextureChannel,
                new(3, .3f)
            );
            ushort Vertex(Vector3 position, float x, float y) =>
                faces.AddVertex(
                    position,
                    Vector3.Normalize(face),
                    new(x, y),
                    baker.PackedLightAt(position + face, face),
                    Colour.White
                );
        }

        void End(Vector2 at, Vector3 normal)
        {
            Vector3 foot = new(at.X, 0, at.Y);
            Vector3 top = foot + up + Vector3.UnitY * GapAboveGround;
            backs.AddQuad(foot, foot + thickness * 2, top + thickness, top, normal, frame, baker.PackedLightAt);
        }
    }
}
