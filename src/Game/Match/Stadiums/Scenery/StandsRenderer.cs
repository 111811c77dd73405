using Engine.Drawing;

namespace Strikora.Match;

/// <summary>Draws stands, roofs, benches, big screens and the town behind them.</summary>
sealed class StandsRenderer : Renderer
{
    public StandsRenderer() => Order = DrawOrder.Surroundings;

    /// <summary>
    /// Number of stand sections that the graphics driver has drawn before. The first time takes long, so each frame
    /// draws one more section, visible or not. Without this, the game would stutter when the camera turns.
    /// </summary>
    int arrived;

    public required StadiumScenery Scenery { get; init; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building)
        {
            return;
        }
        var solid = Effect.Of("stand").Begin(view);
        solid.Set("details", Scenery.Details);
        solid.Set("lampsOn", Scenery.LampsOn);
        solid.Draw(building.Yard.Building);
        int known = arrived;
        int sections = building.Sections.Count;
        arrived = Math.Min(arrived + 1, sections + 1);
        if (arrived <= sections)
        {
            WorldPainter.NoteMissing();
        }
        for (int i = 0; i < Math.Min(arrived, sections); i++)
        {
            if (i == known || building.Sections[i].IsSeen(view))
            {
                solid.Draw(building.Sections[i].Building);
            }
        }
        if (building.TownIsSeen(view))
        {
            foreach (var slice in building.Town)
            {
                if (view.Sees(slice.Low, slice.High))
                {
                    solid.Draw(slice);
                }
            }
        }

        var picture = Effect.Of("stand", "stand", "PICTURE").Begin(view);
        picture.Set("picture", Scenery.ScoreScreen.Picture);
        picture.Set("shift", 0);
        picture.Set("lampsOn", Scenery.LampsOn);
        picture.Set("ownLight", 1);
        picture.Draw(building.Screens);
    }
}
