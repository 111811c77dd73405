using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Tests.Interface;

public sealed class CameraViewTests : ScreenTest
{
    [Fact]
    public void A_resized_view_shows_its_last_picture_until_the_next_is_complete()
    {
        var camera = new SceneObject("camera").Add(new Camera());
        var view = canvas.Add(new CameraView(Place.Fill(), camera));
        Assert.Null(view.FindPicture(100, 100));
        var first = camera.TargetTexture!;
        first.HasCompletePicture = true;
        Assert.Same(first, view.FindPicture(100, 100));

        // A player who drags the window's edge changes the size again before the camera has drawn anything.
        Assert.Same(first, view.FindPicture(110, 100));
        Assert.Same(first, view.FindPicture(120, 100));
        var second = camera.TargetTexture!;
        Assert.Equal(120, second.Width);

        second.HasCompletePicture = true;
        Assert.Same(second, view.FindPicture(120, 100));
        Assert.True(first.IsDisposed);
    }
}
