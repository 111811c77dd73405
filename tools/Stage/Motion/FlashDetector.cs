namespace Strikora.Stage;

/// <summary>Finds things that show, disappear or look different only for a moment.</summary>
sealed class FlashDetector : PictureDetector
{
    /// <summary>Largest number of frames for which a flash lasts. What shows for longer is meant to be seen.</summary>
    const int MaxFlashFrames = 10;

    /// <summary>
    /// `MaxFlashFrames` while the camera moves: a lower limit, since everything that the camera passes shows only for a
    /// moment.
    /// </summary>
    const int MaxFlashFramesWhileCameraMoves = 6;

    /// <summary>Frames that the edge of a new screen needs to slide past a pixel.</summary>
    const int ScreenEdgePassingFrames = 2;

    public override string FindingKind => "flashes";

    public override void Watch(PictureHistory history)
    {
        bool pans = !history.WasCameraStill(MaxFlashFrames);
        int longest = pans ? MaxFlashFramesWhileCameraMoves : MaxFlashFrames;
        for (int frames = 1; frames <= longest && frames + 1 < history.Count; frames++)
        {
            var (before, flash, after) = (history[frames + 1], history[(frames + 1) / 2], history[0]);
            bool isSameScreen = history.WasSameScreen(frames + 2);
            if (frames <= ScreenEdgePassingFrames && !isSameScreen)
            {
                continue;
            }
            var place = FindPatch(
                history,
                pixel =>
                    flash.IsStrangePixel(pixel, before, after, pans)
                    && history.WasStillAt(pixel, frames + 2)
                    && (isSameScreen || !Thumbnail.DoColoursDiffer(before, after, pixel)),
                out int size
            );
            if (place is { } found)
            {
                Report(history, found, size, $"something shows for {frames} frames only", frames);
                return;
            }
        }
    }
}
