namespace Strikora.Stage;

/// <summary>Finds things that show, disappear or look different only for a moment.</summary>
sealed class FlashDetector : PictureDetector
{
    /// <summary>Largest number of frames for which a flash lasts. What shows for longer is meant to be seen.</summary>
    const int MaxFrames = 10;

    /// <summary>
    /// The same limit while the camera moves, since everything that the camera passes shows only for a moment.
    /// </summary>
    const int MaxFramesWhileMoving = 6;

    /// <summary>Frames that the edge of a new screen needs to pass a point.</summary>
    const int EdgeFrames = 2;

    public override string Kind => "flashes";

    public override void Watch(PictureHistory seen)
    {
        bool pans = !seen.WasCameraStill(MaxFrames);
        int longest = pans ? MaxFramesWhileMoving : MaxFrames;
        for (int frames = 1; frames <= longest && frames + 1 < seen.Count; frames++)
        {
            var (before, flash, after) = (seen[frames + 1], seen[(frames + 1) / 2], seen[0]);
            bool isSameScreen = seen.WasSameScreen(frames + 2);
            if (frames <= EdgeFrames && !isSameScreen)
            {
                continue;
            }
            var place = FindPatch(
                seen,
                point =>
                    flash.IsStrange(point, before, after, pans)
                    && seen.WasCalm(point, frames + 2)
                    && (isSameScreen || !Thumbnail.Differ(before, after, point)),
                out int size
            );
            if (place is { } found)
            {
                Report(seen, found, size, $"something shows for {frames} frames only", frames);
                return;
            }
        }
    }
}
