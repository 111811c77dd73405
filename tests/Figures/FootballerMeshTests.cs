using Engine.Drawing;

namespace Strikora.Tests.Figures;

public class FootballerMeshTests
{
    static readonly ModelFile model = new(Path.Combine(Device.ContentFolder, "models", "footballer_body.glb"));

    /// <summary>A line of sight in metres, from outside the figure to a point inside.</summary>
    readonly record struct Ray(Vector3 From, Vector3 To);

    [Theory]
    [InlineData("")]
    [InlineData("_far")]
    public void Shorts_cover_the_thighs(string detailLevel)
    {
        var rays =
            from height in Enumerable.Range(0, 15).Select(i => .69f + .02f * i)
            from angle in Enumerable.Range(-8, 17).Select(i => 10 * i * Maths.ToRadians)
            from side in new[] { -1, 1 }
            let thigh = new Vector3(.1f * side, height, 0)
            select new Ray(thigh + .2f * new Vector3(side * Maths.Cos(angle), 0, Maths.Sin(angle)), thigh);
        Assert.Equal(0, CountBareSpots(model["kit" + detailLevel], model["skin" + detailLevel], rays));
    }

    [Theory]
    [InlineData("")]
    [InlineData("_far")]
    public void Hair_covers_the_back_of_the_head(string detailLevel)
    {
        string[] styles = ["hair_short", "hair_quiff", "hair_spiky", "hair_afro", "hair_bun"];
        var skull = new Vector3(0, 1.72f, 0);
        var rays =
            from up in Enumerable.Range(0, 9).Select(i => 10 * i * Maths.ToRadians)
            from side in Enumerable.Range(-6, 13).Select(i => 10 * i * Maths.ToRadians)
            let flat = Maths.Cos(up)
            select new Ray(
                skull + .4f * new Vector3(Maths.Sin(side) * flat, Maths.Sin(up), -Maths.Cos(side) * flat),
                skull
            );
        var skin = model["skin" + detailLevel];
        Assert.DoesNotContain(styles, style => CountBareSpots(model[style + detailLevel], skin, rays) > 0);
    }

    /// <summary>Counts the rays that meet the skin before its cover, or no cover at all.</summary>
    static int CountBareSpots(Mesh cover, Mesh skin, IEnumerable<Ray> rays) =>
        rays.Count(ray => !(FindHit(cover, ray) < MathF.Min(1, FindHit(skin, ray))));

    /// <summary>
    /// Returns the fraction of a ray after which it first meets the mesh, or infinity. Like the game, it ignores triangles
    /// that are seen from behind.
    /// </summary>
    static float FindHit(Mesh mesh, Ray ray)
    {
        float nearest = float.PositiveInfinity;
        var way = ray.To - ray.From;
        foreach (ushort[] corners in mesh.Indices.Chunk(3))
        {
            var start = mesh.Positions[corners[0]];
            var (first, second) = (mesh.Positions[corners[1]] - start, mesh.Positions[corners[2]] - start);
            var normal = Vector3.Cross(first, second);
            float facing = -Vector3.Dot(way, normal);
            var moment = Vector3.Cross(ray.From - start, way);
            float u = Vector3.Dot(second, moment) / facing;
            float v = -Vector3.Dot(first, moment) / facing;
            float at = Vector3.Dot(ray.From - start, normal) / facing;
            if (facing > 0 && u >= 0 && v >= 0 && u + v <= 1 && at >= 0)
            {
                nearest = MathF.Min(nearest, at);
            }
        }
        return nearest;
    }
}
