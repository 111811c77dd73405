namespace Strikora.Stage;

/// <summary>Looks for wrong changes in the pictures of the window, whatever they show. It needs a display.</summary>
abstract class PictureDetector : MovementDetector
{
    /// <summary>Width and height of a patch that is large enough to catch the eye, in pixels of a thumbnail.</summary>
    const int PatchSize = 8;

    /// <summary>
    /// Number of a patch's pixels that must look wrong. The limit is higher on a pitch, since players and lines that move
    /// past also change pixels.
    /// </summary>
    const int MinStrangePixelsOnPitch = 34;
    const int MinStrangePixelsOnScreen = 24;

    long lastFindingFrame;

    readonly bool[] strangePixels = new bool[Thumbnail.Width * Thumbnail.Height];

    public abstract void Watch(PictureHistory history);

    /// <summary>
    /// Centre of the patch with the most pixels that look wrong, in fractions of the picture; null if no patch has enough of
    /// them.
    /// </summary>
    /// <param name="patchCount">Number of patches that have enough pixels that look wrong.</param>
    protected Vector2? FindPatch(PictureHistory history, Func<int, bool> isStrange, out int patchCount)
    {
        int enough = history.ShowsPitch ? MinStrangePixelsOnPitch : MinStrangePixelsOnScreen;
        for (int pixel = 0; pixel < strangePixels.Length; pixel++)
        {
            strangePixels[pixel] = isStrange(pixel);
        }
        patchCount = 0;
        int most = enough - 1;
        Vector2? found = null;
        for (int y = 0; y + PatchSize <= Thumbnail.Height; y += PatchSize / 2)
        {
            for (int x = 0; x + PatchSize <= Thumbnail.Width; x += PatchSize / 2)
            {
                int count = CountStrangePixels(x, y);
                patchCount += count >= enough ? 1 : 0;
                if (count > most)
                {
                    most = count;
                    found =
                        new Vector2(x + PatchSize / 2, y + PatchSize / 2)
                        / new Vector2(Thumbnail.Width, Thumbnail.Height);
                }
            }
        }
        return found;
    }

    int CountStrangePixels(int left, int top)
    {
        int count = 0;
        for (int y = top; y < top + PatchSize; y++)
        {
            foreach (bool one in strangePixels.AsSpan(y * Thumbnail.Width + left, PatchSize))
            {
                count += one ? 1 : 0;
            }
        }
        return count;
    }

    /// <param name="frames">Frames for which the change has lasted.</param>
    protected void Report(PictureHistory history, Vector2 position, int size, string what, int frames)
    {
        if (history.FrameNumber - frames <= lastFindingFrame)
        {
            return;
        }
        lastFindingFrame = history.FrameNumber;
        string name = history.DescribePosition(position, frames + 2);
        string text = FormattableString.Invariant($"{what} at {position.X:0%}, {position.Y:0%} of the picture: {name}");
        Report(
            new Finding(
                FindingKind,
                history.FrameNumber - frames,
                history.FrameNumber,
                null,
                size,
                text,
                history.ShowsPitch ? null : name
            )
        );
    }
}
