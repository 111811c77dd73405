namespace Strikora.Stage;

/// <summary>Finds things that appear, disappear or change their colours from one frame to the next.</summary>
sealed class PopDetector : PictureDetector
{
    public override string FindingKind => "pops";

    public override void Watch(PictureHistory history)
    {
        const int Pictures = 4;
        if (history.Count < Pictures || !history.WasSameScreen(Pictures))
        {
            return;
        }
        bool pans = !history.WasCameraStill(Pictures);
        var place = FindPatch(
            history,
            pixel =>
                Thumbnail.DoColoursDiffer(history[1], history[2], pixel, pans)
                && !Thumbnail.DoColoursDiffer(history[0], history[1], pixel)
                && !Thumbnail.DoColoursDiffer(history[2], history[3], pixel)
                && history.WasStillAt(pixel, Pictures),
            out int size
        );
        if (place is { } found)
        {
            Report(history, found, size, "something changes from one frame to the next", 1);
        }
    }
}
