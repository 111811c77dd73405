using Engine.Drawing;

namespace Engine.Interface;

/// <summary>
/// The last screen, which fades over the next one. It is drawn once more whenever the player presses something, before
/// anybody hears of that: afterwards it may be gone.
/// </summary>
sealed class Farewell
{
    /// <summary>Seconds after a press in which what follows from it may still begin.</summary>
    const float Patience = .1f;

    RenderTexture? picture;
    float age = float.MaxValue;
    Glide opacity = new(0);

    public void Keep(Brush brush, Action draw)
    {
        if (opacity.Moves)
        {
            return; // it has yet to fade
        }
        var size = Device.ScreenSize;
        if (picture == null || picture.Width != (int)size.X || picture.Height != (int)size.Y)
        {
            picture?.Dispose();
            picture = new((int)size.X, (int)size.Y, depth: false);
        }
        brush.Draw(picture, draw);
        age = 0;
    }

    public void Begin()
    {
        if (age < Patience && !opacity.Moves)
        {
            opacity = new(1);
            opacity.Go(0, Pace.Dissolve);
        }
    }

    /// <param name="isWanted">Off while nobody can turn to another screen: the picture is as large as the window.</param>
    public void Draw(Brush brush, bool isWanted)
    {
        if (!Time.StandsStill)
        {
            age += Time.Passed;
            opacity.Advance(Time.Passed);
        }
        if (picture != null && opacity.Value > 0)
        {
            brush.Cover(picture, opacity.Value);
        }
        else if (!isWanted)
        {
            picture?.Dispose();
            picture = null;
        }
    }
}
