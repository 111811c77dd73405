using Engine.Drawing;

namespace Strikora.Match;

/// <summary>
/// Draws the advertising boards on one side of the pitch. The material's texture offset selects the advertisements.
/// </summary>
sealed class BoardsRenderer : MeshRenderer
{
    public BoardsRenderer()
    {
        Order = DrawOrder.Surroundings;
        Material = new("stand", "stand", "PICTURE");
    }

    public required StadiumScenery Scenery { get; init; }
    public required Func<StadiumBuilding, Hoarding> Which { get; init; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building)
        {
            return;
        }
        var boards = Which(building);
        var picture = Effect.Of("stand", "stand", "PICTURE").Begin(view);
        picture.Set("picture", Scenery.FirmsSheet);
        picture.Set("shift", Material!.TextureOffset.Y);
        picture.Set("lampsOn", Scenery.LampsOn);
        picture.Set("ownLight", Scenery.LampsOn > 0 ? .745f : .235f);
        picture.Draw(boards.Face);
        if (!boards.IsSeen(view))
        {
            return;
        }
        var solid = Effect.Of("stand").Begin(view);
        solid.Draw(boards.Back);
    }
}
