namespace Strikora.Stage;

/// <summary>Something flashes up, or is gone or looks different for a moment.</summary>
sealed class Flashes : PictureJudge
{
    /// <summary>In frames. What is seen for longer is meant to be seen.</summary>
    const int Longest = 10;

    /// <summary>Where the camera moves, whatever it passes shows for a moment, too.</summary>
    const int LongestInPassing = 6;

    /// <summary>Where one screen opens over another, its edge takes so long to pass.</summary>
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
