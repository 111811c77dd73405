using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws everybody in the stands. The material's texture is their sprite sheet, and its "_Frame" is the animation frame
/// to show.
/// </summary>
sealed class SpectatorsRenderer : Renderer
{
    public SpectatorsRenderer() => Order = DrawOrder.Figures;

    StadiumScenery? scenery;

    public required Material Material { get; init; }

    /// <summary>
    /// Fractions (0 to 1) of the home and of the away supporters who jump: low while they are calm, 1 after a goal.
    /// </summary>
    public Vector2 JumpingFractions { get; set; } = new(.35f);

    public override void Draw(View view)
    {
        scenery = scenery.IfAlive() ?? World.Find<StadiumScenery>();
        if (scenery?.Building is not { } building || Material.MainTexture == null)
        {
            return;
        }
        var shader = ShaderProgram.Get("crowd").SetView(view);
        shader.Set("_MainTex", Material.MainTexture);
        shader.Set("cell", CrowdSprites.SpriteMeasures);
        shader.Set("cheer", JumpingFractions);
        shader.Set("frame", Material.GetFloat("_Frame"));
        shader.Set("lampsOn", scenery.LampIntensity);
        foreach (var section in building.Sections)
        {
            if (section.Crowd is { } crowd && section.IsSeen(view))
            {
                shader.DrawDoubleSided(crowd, Matrix4x4.Identity, writesDepth: true);
            }
        }
        if (building.AlwaysDrawnParts.Crowd is { } others)
        {
            shader.DrawDoubleSided(others, Matrix4x4.Identity, writesDepth: true);
        }
    }
}
