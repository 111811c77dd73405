namespace Strikora.Stage;

/// <summary>Looks for wrong changes in the pictures of the window, whatever they show. It needs a display.</summary>
abstract class PictureJudge : Judge
{
    /// <summary>Width and height in points of a patch that is large enough to catch the eye.</summary>
    const int Patch = 8;

    /// <summary>
    /// Number of a patch's points that must be strange. On a pitch more are needed, since players and lines that move
    /// past fill some of them.
    /// </summary>
    const int EnoughOnPitch = 34;
    const int EnoughOnScreen = 24;

    /// <summary>Last frame of the last finding.</summary>
    long told;

    readonly bool[] strange = new bool[Shot.Width * Shot.Height];

    public abstract void Watch(Reel seen);

    /// <summary>
    /// Centre of the patch with the most strange points, in fractions of the picture; null if no patch has enough.
    /// </summary>
    /// <param name="size">Number of patches that have enough strange points.</param>
    protected Vector2? FindPatch(Reel seen, Func<int, bool> isStrange, out int size)
    {
        int enough = seen.ShowsPitch ? EnoughOnPitch : EnoughOnScreen;
        for (int point = 0; point < strange.Length; point++)
        {
            strange[point] = isStrange(point);
        }
        size = 0;
        int most = enough - 1;
        Vector2? found = null;
        for (int y = 0; y + Patch <= Shot.Height; y += Patch / 2)
        {
            for (int x = 0; x + Patch <= Shot.Width; x += Patch / 2)
            {
                int count = CountIn(x, y);
                size += count >= enough ? 1 : 0;
                if (count > most)
                {
                    most = count;
                    found = new Vector2(x + Patch / 2, y + Patch / 2) / new Vector2(Shot.Width, Shot.Height);
                }
            }
        }
        return found;
    }

    int CountIn(int left, int top)
    {
        int count = 0;
        for (int y = top; y < top + Patch; y++)
        {
            foreach (bool one in strange.AsSpan(y * Shot.Width + left, Patch))
            {
                count += one ? 1 : 0;
            }
        }
        return count;
    }

    /// <param name="frames">Frames for which the change has lasted.</param>
    protected void Tell(Reel seen, Vector2 place, int size, string what, int frames)
    {
        if (seen.Frame - frames <= told)
        {
            return;
        }
        told = seen.Frame;
        string name = seen.NameAt(place, frames + 2);
        string text = FormattableString.Invariant($"{what} at {place.X:0%}, {place.Y:0%} of the picture: {name}");
        Tell(new Find(Kind, seen.Frame - frames, seen.Frame, null, size, text, seen.ShowsPitch ? null : name));
    }
}
