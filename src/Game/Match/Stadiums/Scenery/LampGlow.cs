using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Draws the glow around the floodlights.</summary>
sealed class LampGlow : Renderer
{
    Mesh? halos;

    public LampGlow() => Order = DrawOrder.FloatingObjects;

    public required StadiumScenery Scenery { get; init; }

    /// <summary>Whether the glow is also drawn when the floodlights are off.</summary>
    public bool IsAlwaysOn { get; set; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building || (!IsAlwaysOn && Scenery.LampIntensity == 0))
        {
            return;
        }
        halos ??= BuildBillboards(building.Floodlights);
        var shader = ShaderProgram.Get("glow").SetView(view);
        shader.Set(
            "strength",
            Scenery.CurrentWeatherLighting.Weather == WeatherType.Rain ? .75f
                : Scenery.IsEvening ? .9f
                : .55f
        );
        shader.DrawDoubleSided(halos);
    }

    internal static Mesh BuildBillboards(IEnumerable<(Vector3 At, float Size)> all)
    {
        var b = new MeshBuilder();
        foreach (var (at, size) in all)
        {
            ushort Vertex(float x, float y) => b.AddVertex(at, Vector3.UnitY, new(x, y), new(size, 0), Colour.White);
            b.AddTwoSidedFace(Vertex(-1, -1), Vertex(1, -1), Vertex(1, 1), Vertex(-1, 1));
        }
        return b.ToMesh();
    }

    protected override void OnDestroyed() => halos?.Dispose();
}
