using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Draws the glow around the floodlights.</summary>
sealed class LampGlow : Renderer
{
    Mesh? halos;

    public LampGlow() => Order = DrawOrder.Air;

    public required StadiumScenery Scenery { get; init; }

    /// <summary>Whether the glow is also drawn when the floodlights are off.</summary>
    public bool Always { get; set; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building || (!Always && Scenery.LampsOn == 0))
        {
            return;
        }
        halos ??= Cards(building.Lamps);
        var effect = Effect.Of("glow").Begin(view);
        effect.Set(
            "strength",
            Scenery.Now.Weather == WeatherType.Rain ? .75f
                : Scenery.Evening ? .9f
                : .55f
        );
        effect.DrawThin(halos);
    }

    internal static Mesh Cards(IEnumerable<(Vector3 At, float Size)> all)
    {
        var b = new MeshBuilder();
        foreach (var (at, size) in all)
        {
            ushort Vertex(float x, float y) => b.Vertex(at, Vector3.UnitY, new(x, y), new(size, 0), Colour.White);
            b.Plain(Vertex(-1, -1), Vertex(1, -1), Vertex(1, 1), Vertex(-1, 1));
        }
        return b.ToMesh();
    }

    protected override void OnDestroyed() => halos?.Dispose();
}
