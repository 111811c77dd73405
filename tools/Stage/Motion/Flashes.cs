namespace Strikora.Stage;

/// <summary>Finds things that show, disappear or look different only for a moment.</summary>
sealed class Flashes : PictureJudge
{
    /// <summary>Largest number of frames for which a flash lasts. What shows for longer is meant to be seen.</summary>
    const int Longest = 10;

    /// <summary>
    /// The same limit while the camera moves, since everything that the camera passes shows only for a moment.
    /// </summary>
    const int LongestInPassing = 6;

    /// <summary>Frames that the edge of a new screen needs to pass a point.</summary>
    const int EdgePasses = 2;

    public override string Kind => "flashes";

    public override void Watch(Reel seen)
    {
        bool pans = !seen.IsStill(Longest);
        int longest = pans ? LongestInPassing : Longest;
        for (int frames = 1; frames <= longest && frames + 1 < seen.Count; frames++)
        {
            var (before, flash, after) = (seen[frames + 1], seen[(frames + 1) / 2], seen[0]);
            bool isSameScreen = seen.IsSameScreen(frames + 2);
            if (frames <= EdgePasses && !isSameScreen)
            {
                continue;
            }
            var place = FindPatch(
                seen,
                point =>
                    flash.IsStrange(point, before, after, pans)
                    && seen.IsCalm(point, frames + 2)
                    && (isSameScreen || !Shot.Differ(before, after, point)),
                out int size
            );
            if (place is { } found)
            {
                Tell(seen, found, size, $"something shows for {frames} frames only", frames);
                return;
            }
        }
    }
}
