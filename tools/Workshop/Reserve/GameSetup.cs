using Engine.Drawing;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Starts the game in full screen at a low resolution, for slow machines. Replaces <see cref="Bootstrap"/> in the first
/// scene.
/// </summary>
public sealed class GameSetup : Component
{
    const int Width = 852;
    const int Height = 480;

    protected override void OnStart()
    {
        var screen = Device.ScreenSize;
        Log.Info("Screen Width: " + screen.X.ToString(CultureInfo.InvariantCulture));
        Log.Info("Screen Height: " + screen.Y.ToString(CultureInfo.InvariantCulture));
        Device.SetScreen(Width, Height, fillsScreen: true);
        if (Camera.Main is { } camera)
        {
            camera.AspectRatio = screen.X / screen.Y;
        }
        Scenes.LoadNow("Splash");
    }
}
