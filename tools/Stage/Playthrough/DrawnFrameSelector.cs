using Engine.Drawing;
using Engine.Host;

namespace Strikora.Stage;

/// <summary>
/// Chooses the frames of a playthrough that are drawn: few, but enough to load every screen, level and match onto the
/// graphics card.
/// </summary>
sealed class DrawnFrameSelector
{
    const int MaxSkippedFrames = 600;

    /// <summary>
    /// Frames that are drawn in a row after a request, since a figure on a screen shows only in the third drawn frame.
    /// </summary>
    const int DrawnFramesPerRequest = 3;

    int skipped;
    int requestedFrames;

    public long DrawnFrames { get; private set; }

    public void RequestDrawing() => requestedFrames = DrawnFramesPerRequest;

    public void DecideWhetherToDraw()
    {
        GameHost.DrawsFrames = requestedFrames > 0 || skipped >= MaxSkippedFrames || !WorldPainter.IsPictureComplete;
        if (!GameHost.DrawsFrames)
        {
            skipped++;
            return;
        }
        requestedFrames--;
        skipped = 0;
        DrawnFrames++;
    }
}
