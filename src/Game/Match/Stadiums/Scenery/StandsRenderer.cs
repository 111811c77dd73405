using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Stands, roofs, benches, screens and the town behind them.</summary>
sealed class StandsRenderer : Renderer
{
    public StandsRenderer() => Order = DrawOrder.Surroundings;

    /// <summary>At first the driver needs long for each: one more a picture.</summary>
    int arrived;

    public StadiumScenery Scenery { get; set; } = null!;

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building) return;
        var solid = Effect.Of("stand").Begin(view);
        solid.Set("details", Scenery.Details);
        solid.Set("lampsOn", Scenery.LampsOn);
        solid.Draw(building.Yard.Building);
        arrived = Math.Min(arrived + 1, building.Sections.Count);
        for (int i = 0; i < arrived; i++) if (building.Sections[i].IsSeen(view)) solid.Draw(building.Sections[i].Building);
        if (building.TownIsSeen(view)) solid.Draw(building.Town);

        var picture = Effect.Of("stand", "stand", "PICTURE").Begin(view);
        picture.Set("picture", Scenery.ScoreScreen.Picture);
        picture.Set("shift", 0);
        picture.Set("lampsOn", Scenery.LampsOn);
        picture.Set("ownLight", 1);
        picture.Draw(building.Screens);
    }
}
