using Strikora.Foundation.Painting;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>Tells the engine everything that it must know about the game before the first scene loads.</summary>
public static class GameRegistration
{
    public const string ProductName = "Strikora";

    static bool isDone;

    /// <summary>
    /// Registers everything. The game, every tool and the tests call this method first; further calls do nothing.
    /// </summary>
    public static void Register()
    {
        if (isDone)
        {
            return;
        }
        isDone = true;

        Device.ProductName = ProductName;
        Input.Buttons = GameButtons.All;
        Layers.SetUpLayers();

        Pictures.RegisterSources();
        BallPicture.Register();
        ModeScreens.ProvideAssets();

        Database.Prepare();
        FootballerModel.Prepare();
        MenuFigureStateMachine.Prepare();
        PropModels.Prepare();
    }
}
