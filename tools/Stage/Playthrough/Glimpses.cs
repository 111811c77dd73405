using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Chooses the frames of a playthrough that are drawn: few, yet enough to bring every screen, level and match to the
/// graphics card as a whole.
/// </summary>
sealed class Glimpses
{
    const int FramesBetween = 600;

    /// <summary>A figure on a screen gets its picture in one frame, is painted in the next and shown in the third.</summary>
    const int FramesOfLook = 3;

    int skipped;
    int wanted;

    public long Drawn { get; private set; }

    /// <summary>Has the next frames drawn.</summary>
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
