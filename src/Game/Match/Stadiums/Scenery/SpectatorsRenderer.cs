using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws everybody in the stands. The material's texture is their sprite sheet, and its "_Frame" is the animation frame
/// to show.
/// </summary>
sealed class SpectatorsRenderer : Renderer
{
    public SpectatorsRenderer() => Order = DrawOrder.People;

    StadiumScenery? scenery;

    public required Material Material { get; init; }

    /// <summary>
    /// Fractions (0 to 1) of the home and of the away supporters who jump: low while they are calm, 1 after a goal.
    /// </summary>
    public Vector2 Cheer { get; set; } = new(.35f);

    public override void Draw(View view)
    {
        scenery = scenery.Alive() ?? World.Find<StadiumScenery>();
        if (scenery?.Building is not { } building || Material.MainTexture == null)
        {
            return;
        }
        var effect = Effect.Of("crowd").Begin(view);
        effect.Set("_MainTex", Material.MainTexture);
        effect.Set("cell", CrowdPicture.Card);
        effect.Set("cheer", Cheer);
        effect.Set("frame", Material.GetFloat("_Frame"));
        effect.Set("lampsOn", scenery.LampsOn);
        foreach (var section in building.Sections)
        {
            if (section.Crowd is { } crowd && section.IsSeen(view))
            {
                effect.DrawThin(crowd, Matrix4x4.Identity, hides: true);
            }
        }
        if (building.Yard.Crowd is { } others)
        {
            effect.DrawThin(others, Matrix4x4.Identity, hides: true);
        }
    }
}
