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
    public required Func<StadiumBuilding, AdvertisingBoards> SelectBoards { get; init; }

    public override void Draw(View view)
    {
        if (Scenery.Building is not { } building)
        {
            return;
        }
        var boards = SelectBoards(building);
        var picture = ShaderProgram.Get("stand", "stand", "PICTURE").SetView(view);
        picture.Set("picture", Scenery.AdvertisementTexture);
        picture.Set("shift", Material!.TextureOffset.Y);
        picture.Set("lampsOn", Scenery.LampIntensity);
        picture.Set("ownLight", Scenery.LampIntensity > 0 ? .745f : .235f);
        picture.Draw(boards.FrontMesh);
        if (!boards.IsSeenFromFront(view))
        {
            return;
        }
        var solid = ShaderProgram.Get("stand").SetView(view);
        solid.Draw(boards.BackMesh);
    }
}
