namespace Strikora.Stage;

/// <summary>Finds things that appear, disappear or change their colours from one frame to the next.</summary>
sealed class PopDetector : PictureDetector
{
    public override string FindingKind => "pops";

    public override void Watch(PictureHistory seen)
    {
        const int Pictures = 4;
        if (seen.Count < Pictures || !seen.WasSameScreen(Pictures))
        {
            return;
        }
        bool pans = !seen.WasCameraStill(Pictures);
        var place = FindPatch(
            seen,
            pixel =>
                Thumbnail.DoColoursDiffer(seen[1], seen[2], pixel, pans)
                && !Thumbnail.DoColoursDiffer(seen[0], seen[1], pixel)
                && !Thumbnail.DoColoursDiffer(seen[2], seen[3], pixel)
                && seen.WasStillAt(pixel, Pictures),
            out int size
        );
        if (place is { } found)
        {
            Report(seen, found, size, "something changes from one frame to the next", 1);
        }
    }
}
