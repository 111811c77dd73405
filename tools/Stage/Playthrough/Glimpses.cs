using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Chooses the frames of a playthrough that are drawn: few, but enough to load every screen, level and match onto the
/// graphics card.
/// </summary>
sealed class Glimpses
{
    const int FramesBetween = 600;

    /// <summary>
    /// Frames that are drawn in a row. A figure on a screen gets its picture in the first, is painted in the second and
    /// shows in the third.
    /// </summary>
    const int FramesOfLook = 3;

    int skipped;
    int wanted;

    public long Drawn { get; private set; }

    /// <summary>Requests that the next frames are drawn.</summary>
    public void Look() => wanted = FramesOfLook;

    public void ChooseFrame()
    {
        Host.Paints = wanted > 0 || skipped >= FramesBetween || !WorldPainter.ShowsAll;
        if (!Host.Paints)
        {
            skipped++;
            return;
        }
        wanted--;
        skipped = 0;
        Drawn++;
    }
}
