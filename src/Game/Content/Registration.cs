using Strikora.Foundation.Painting;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>Everything that the engine has to be told about the game before the first scene loads.</summary>
public static class Registration
{
    public const string ProductName = "Strikora";

    static bool isDone;

    /// <summary>The first call of the game, of every tool and of the tests. Further calls do nothing.</summary>
    public static void Register()
    {
        if (isDone)
        {
            return;
        }
        isDone = true;

        Device.ProductName = ProductName;
        Input.Buttons = GameButtons.All;
        Layers.Define();

        Pictures.Provide();
        BallPicture.Provide();
        ModeScreens.Provide();

        Database.Prepare();
        FootballerModel.Prepare();
        MenuFigure.Prepare();
        PropModels.Prepare();
    }
}
