using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Draws stands, roofs, benches, big screens and the town behind them.</summary>
sealed class StandsRenderer : Renderer
{
    public StandsRenderer() => Order = DrawOrder.Surroundings;

    /// <summary>
    /// Number of stand sections that have been drawn at least once. The first time is slow, so it happens behind the loading
    /// screen, one section per frame.
    /// </summary>
    int sectionsDrawnBefore;

    public required StadiumScenery Scenery { get; init; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building)
        {
            return;
        }
        var solid = ShaderProgram.Get("stand").SetView(view);
        solid.Set("details", Scenery.StandSurfaceTexture);
        solid.Set("lampsOn", Scenery.LampIntensity);
        solid.Draw(building.AlwaysDrawnParts.StructureMesh);
        int known = sectionsDrawnBefore;
        int sections = building.Sections.Count;
        sectionsDrawnBefore = Math.Min(sectionsDrawnBefore + 1, sections + 1);
        if (sectionsDrawnBefore <= sections)
        {
            WorldPainter.MarkIncomplete();
        }
        for (int i = 0; i < Math.Min(sectionsDrawnBefore, sections); i++)
        {
            if (i == known || building.Sections[i].IsSeen(view))
            {
                solid.Draw(building.Sections[i].StructureMesh);
            }
        }
        if (building.IsTownVisible(view))
        {
            foreach (var slice in building.TownMeshes)
            {
                if (view.Sees(slice.Low, slice.High))
                {
                    solid.Draw(slice);
                }
            }
        }

        var picture = ShaderProgram.Get("stand", "stand", "PICTURE").SetView(view);
        picture.Set("picture", Scenery.ScoreScreen.Picture);
        picture.Set("shift", 0);
        picture.Set("lampsOn", Scenery.LampIntensity);
        picture.Set("ownLight", 1);
        picture.Draw(building.BigScreensMesh);
    }
}
