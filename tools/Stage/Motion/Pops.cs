namespace Strikora.Stage;

/// <summary>Finds things that appear, disappear or change their colours from one frame to the next.</summary>
sealed class Pops : PictureJudge
{
    public override string Kind => "pops";

    public override void Watch(Reel seen)
    {
        const int Pictures = 4;
        if (seen.Count < Pictures || !seen.IsSameScreen(Pictures))
        {
            return;
        }
        bool pans = !seen.IsStill(Pictures);
        var place = FindPatch(
            seen,
            point =>
                Shot.Differ(seen[1], seen[2], point, pans)
                && !Shot.Differ(seen[0], seen[1], point)
                && !Shot.Differ(seen[2], seen[3], point)
                && seen.IsCalm(point, Pictures),
            out int size
        );
        if (place is { } found)
        {
            Tell(seen, found, size, "something changes from one frame to the next", 1);
        }
    }
}
