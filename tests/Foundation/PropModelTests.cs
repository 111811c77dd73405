using Engine.Drawing;

namespace Strikora.Tests.Foundation;

public class PropModelTests
{
    /// <summary>Of 255. A ball that flies away is drawn more simply from some point on, and must not look like another one.</summary>
    const float SameColour = 19;

    [Fact]
    public void From_afar_every_thing_keeps_its_colours()
    {
        string[] recoloured =
        [
            .. PropModels
                .Names.Where(name => PropModels.Has(name + "_light"))
                .Where(name =>
                    Vector3.Distance(ColourOf(PropModels.Mesh(name)), ColourOf(PropModels.Mesh(name + "_light")))
                    > SameColour
                ),
        ];
        Assert.Empty(recoloured);
    }

    /// <summary>The mean of its whole surface.</summary>
    static Vector3 ColourOf(Mesh mesh)
    {
        var sum = Vector3.Zero;
        float surface = 0;
        foreach (ushort[] corners in mesh.Indices.Chunk(3))
        {
            var (a, b, c) = (mesh.Places[corners[0]], mesh.Places[corners[1]], mesh.Places[corners[2]]);
            float size = Vector3.Cross(b - a, c - a).Length();
            surface += size;
            foreach (ushort corner in corners)
            {
                var colour = mesh.Colours![corner];
                sum += new Vector3(colour.R, colour.G, colour.B) * size / 3;
            }
        }
        return sum / surface;
    }
}
