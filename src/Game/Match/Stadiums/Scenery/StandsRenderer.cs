using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Stands, roofs, benches, screens and the town behind them.</summary>
sealed class StandsRenderer : Renderer
{
    public StandsRenderer() => Order = DrawOrder.Surroundings;

    public StadiumScenery Scenery { get; set; } = null!;

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building) return;
        var solid = Effect.Of("stand").Begin(view);
        solid.Set("details", Scenery.Details);
        solid.Set("lampsOn", Scenery.LampsOn);
        foreach (var section in building.Sections) if (section.IsSeen(view)) solid.Draw(section.Building);
        solid.Draw(building.Yard.Building);
        if (building.TownIsSeen(view)) solid.Draw(building.Town);

        var picture = Effect.Of("stand", "stand", "PICTURE").Begin(view);
        picture.Set("picture", Scenery.ScoreScreen.Picture);
        picture.Set("shift", 0);
        picture.Set("lampsOn", Scenery.LampsOn);
        picture.Set("ownLight", 1);
        picture.Draw(building.Screens);
    }
}
