using Engine.Drawing;

namespace Strikora.Tests.Foundation;

public class PropModelTests
{
    /// <summary>
    /// Maximum difference (of 255) between the average colours of a model and of its simplified version, which replaces
    /// it at a distance.
    /// </summary>
    const float MaxColourDifference = 19;

    [Fact]
    public void Simplified_models_keep_the_colours_of_the_detailed_ones()
    {
        string[] recoloured =
        [
            .. PropModels
                .Names.Where(name => PropModels.Has(name + "_light"))
                .Where(name =>
                    Vector3.Distance(
                        AverageColour(PropModels.Mesh(name)),
                        AverageColour(PropModels.Mesh(name + "_light"))
                    ) > MaxColourDifference
                ),
        ];
        Assert.Empty(recoloured);
    }

    /// <summary>Average colour of the mesh, weighted by surface.</summary>
    static Vector3 AverageColour(Mesh mesh)
    {
        var sum = Vector3.Zero;
        float surface = 0;
        foreach (ushort[] corners in mesh.Indices.Chunk(3))
        {
            var (a, b, c) = (mesh.Positions[corners[0]], mesh.Positions[corners[1]], mesh.Positions[corners[2]]);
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
