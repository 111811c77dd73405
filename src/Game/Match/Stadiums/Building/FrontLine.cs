using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// The front line of one side or corner of the stands. Stands, roofs and walls are built by moving an outline along it.
/// </summary>
sealed class FrontLine(FrontLinePoint[] points)
{
    public FrontLinePoint[] Points => points;

    public static FrontLine CreateStraight(Vector2 from, Vector2 to, Vector2 outwards, int blocks)
    {
        var found = new List<FrontLinePoint>();
        float length = (to - from).Length();
        void Add(float distance, bool aisle) =>
            found.Add(new(Maths.Lerp(from, to, distance / length), outwards, aisle));
        Add(0, aisle: false);
        for (int block = 1; block <= blocks; block++)
        {
            float end = block * length / blocks;
            float half = length / blocks / 2;
            Add(end - half, aisle: false);
            if (block == blocks)
            {
                continue;
            }
            Add(end - 1, aisle: true);
            Add(end + 1, aisle: false);
        }
        Add(length, aisle: false);
        return new([.. found]);
    }

    /// <summary>Creates a quarter circle that runs clockwise around a corner.</summary>
    public static FrontLine CreateQuarterCircle(Vector2 centre, float radius, float fromDegrees, int steps)
    {
        var found = new List<FrontLinePoint>();
        void Add(float degrees, bool aisle)
        {
            var outwards = new Vector2(Maths.Cos(degrees * Maths.ToRadians), Maths.Sin(degrees * Maths.ToRadians));
            found.Add(new(centre + outwards * radius, outwards, aisle));
        }
        float step = -90f / steps;
        // Degrees that half an aisle (one unit) takes up, measured halfway up the stand.
        float halfAisle = -57.3f / (radius + 18);
        Add(fromDegrees, aisle: false);
        for (int i = 1; i < steps; i++)
        {
            if (i % 2 == 1)
            {
                Add(fromDegrees + i * step - halfAisle, aisle: true);
                Add(fromDegrees + i * step + halfAisle, aisle: false);
            }
            else
            {
                Add(fromDegrees + i * step, aisle: false);
            }
        }
        Add(fromDegrees - 90, aisle: false);
        return new([.. found]);
    }

    /// <summary>
    /// Adds the surface that an outline of (outwards, up) points covers when it moves along the front line. Where the
    /// outline leads outwards, the surface faces up; where it leads up, the surface faces the pitch.
    /// </summary>
    public void AddSweptSurface(
        MeshBuilder mesh,
        (float Out, float Up)[] outline,
        Colour colour,
        LightSampler bake,
        Vector4 detail = default,
        float textureRepeatsPerUnit = .25f,
        Colour? aisleColour = null
    )
    {
        for (int k = 0; k + 1 < outline.Length; k++)
        {
            var (fromOut, fromUp) = outline[k];
            var (toOut, toUp) = outline[k + 1];
            float run = MathF.Sqrt((toOut - fromOut) * (toOut - fromOut) + (toUp - fromUp) * (toUp - fromUp));
            float along = 0;
            for (int i = 0; i + 1 < points.Length; i++)
            {
                FrontLinePoint a = points[i];
                FrontLinePoint b = points[i + 1];
                float step = (b.PointAt(fromOut, 0) - a.PointAt(fromOut, 0)).Length();
                bool isAisle = a.StartsAisle && aisleColour.HasValue;
                var faceColour = isAisle ? aisleColour!.Value : colour;
                var faceDetail = isAisle ? Vector4.UnitX : detail;
                mesh.AddFace(
                    Vertex(a, fromOut, fromUp, along, run),
                    Vertex(b, fromOut, fromUp, along + step, run),
                    Vertex(b, toOut, toUp, along + step, 0),
                    Vertex(a, toOut, toUp, along, 0)
                );
                along += step;

                ushort Vertex(FrontLinePoint station, float outwards, float up, float x, float y)
                {
                    var position = station.PointAt(outwards, up);
                    var normal = Vector3.Normalize(
                        new(
                            -(toUp - fromUp) * station.Outwards.X,
                            toOut - fromOut,
                            -(toUp - fromUp) * station.Outwards.Y
                        )
                    );
                    return mesh.AddVertex(
                        position,
                        normal,
                        new(x * textureRepeatsPerUnit, y * textureRepeatsPerUnit),
                        bake(position, normal),
                        faceColour,
                        faceDetail
                    );
                }
            }
        }
    }

    /// <summary>Adds a simplified version of an outline's surface as an obstacle for light.</summary>
    public void AddLightBlocker(LightBaker baker, params (float Out, float Up)[] outline)
    {
        var coarse = points.Where((station, i) => i == 0 || i == points.Length - 1 || i % 3 == 0).ToArray();
        for (int k = 0; k + 1 < outline.Length; k++)
        {
            for (int i = 0; i + 1 < coarse.Length; i++)
            {
                baker.AddBlocker(
                    coarse[i].PointAt(outline[k].Out, outline[k].Up),
                    coarse[i + 1].PointAt(outline[k].Out, outline[k].Up),
                    coarse[i + 1].PointAt(outline[k + 1].Out, outline[k + 1].Up),
                    coarse[i].PointAt(outline[k + 1].Out, outline[k + 1].Up)
                );
            }
        }
    }

    /// <summary>Closes the open end of a stand with a wall below the outline.</summary>
    /// <param name="isInnerSide">
    /// Whether to add the wall's inner side instead of its outer one. It shows where the outline is higher than the steps.
    /// </param>
    public void AddEndWall(
        MeshBuilder mesh,
        bool isLastPoint,
        (float Out, float Up)[] outline,
        Colour colour,
        LightSampler bake,
        Vector4 detail,
        bool isInnerSide = false
    )
    {
        var station = isLastPoint ? points[^1] : points[0];
        var along = Vector2.Normalize(points[^1].Position - points[0].Position) * (isLastPoint != isInnerSide ? 1 : -1);
        var normal = new Vector3(along.X, 0, along.Y);
        for (int k = 0; k + 1 < outline.Length; k++)
        {
            var (fromOut, fromUp) = outline[k];
            var (toOut, toUp) = outline[k + 1];
            if (toOut - fromOut < .01f)
            {
                continue;
            }
            mesh.AddQuad(
                station.PointAt(fromOut, 0),
                station.PointAt(toOut, 0),
                station.PointAt(toOut, toUp),
                station.PointAt(fromOut, fromUp),
                normal,
                colour,
                bake,
                detail,
                new((toOut - fromOut) * .25f, toUp * .25f)
            );
        }
    }
}
