namespace Strikora.Stage;

/// <summary>Looks for wrong changes in the pictures of the window, whatever they show. It needs a display.</summary>
abstract class PictureDetector : MovementDetector
{
    /// <summary>Width and height in points of a patch that is large enough to catch the eye.</summary>
    const int PatchSize = 8;

    /// <summary>
    /// Number of a patch's points that must be strange. On a pitch more are needed, since players and lines that move
    /// past fill some of them.
    /// </summary>
    const int MinPointsOnPitch = 34;
    const int MinPointsOnScreen = 24;

    /// <summary>Last frame of the last finding.</summary>
    long lastFindingFrame;

    readonly bool[] strangePoints = new bool[Thumbnail.Width * Thumbnail.Height];

    public abstract void Watch(PictureHistory seen);

    /// <summary>
    /// Centre of the patch with the most strange points, in fractions of the picture; null if no patch has enough.
    /// </summary>
    /// <param name="patchCount">Number of patches that have enough strange points.</param>
    protected Vector2? FindPatch(PictureHistory seen, Func<int, bool> isStrange, out int patchCount)
    {
        int enough = seen.ShowsPitch ? MinPointsOnPitch : MinPointsOnScreen;
        for (int point = 0; point < strangePoints.Length; point++)
        {
            strangePoints[point] = isStrange(point);
        }
        patchCount = 0;
        int most = enough - 1;
        Vector2? found = null;
        for (int y = 0; y + PatchSize <= Thumbnail.Height; y += PatchSize / 2)
        {
            for (int x = 0; x + PatchSize <= Thumbnail.Width; x += PatchSize / 2)
            {
                int count = CountStrangePoints(x, y);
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

    int CountStrangePoints(int left, int top)
    {
        int count = 0;
        for (int y = top; y < top + PatchSize; y++)
        {
            foreach (bool one in strangePoints.AsSpan(y * Thumbnail.Width + left, PatchSize))
            {
                count += one ? 1 : 0;
            }
        }
        return count;
    }

    /// <param name="frames">Frames for which the change has lasted.</param>
    protected void Report(PictureHistory seen, Vector2 position, int size, string what, int frames)
    {
        if (seen.FrameNumber - frames <= lastFindingFrame)
        {
            return;
        }
        lastFindingFrame = seen.FrameNumber;
        string name = seen.NameAt(position, frames + 2);
        string text = FormattableString.Invariant($"{what} at {position.X:0%}, {position.Y:0%} of the picture: {name}");
        Report(
            new Finding(
                Kind,
                seen.FrameNumber - frames,
                seen.FrameNumber,
                null,
                size,
                text,
                seen.ShowsPitch ? null : name
            )
        );
    }
}
