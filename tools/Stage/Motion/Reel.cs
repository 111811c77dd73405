using Engine.Drawing;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>What the window has shown since the last cut: this picture and the last ones.</summary>
sealed class Reel
{
    const int Kept = 12;

    readonly List<Shot> shots = [];
    readonly Glass glass;
    readonly Footage footage;

    /// <summary>For each point the last frame in which an element moved there.</summary>
    readonly long[] passed = new long[Shot.Width * Shot.Height];

    /// <summary>The last frame in which one screen opened over another.</summary>
    long lastChange;
    Texture? drawn;

    public Reel(Glass glass, Footage footage)
    {
        this.glass = glass;
        this.footage = footage;
    }

    /// <summary>Counted from the beginning of what is played.</summary>
    public long Frame { get; private set; }
    public int Count => shots.Count;

    /// <summary>0 is the last one.</summary>
    public Shot this[int before] => shots[^(before + 1)];

    public bool ShowsPitch => footage.Frames > 0;

    /// <summary>When a picture is complete.</summary>
    public void Look() => drawn = Snapshot.Take();

    /// <summary>To be called once after each frame, when glass and footage know it. False without a new picture.</summary>
    public bool Watch()
    {
        Frame++;
        if (IsOther)
        {
            shots.Clear();
        }
        if (drawn == null || Engine.Interface.Stage.Main.IsLoadingScreen)
        {
            // The player goes on seeing the last picture.
            return false;
        }
        if (shots.Count == Kept)
        {
            shots.RemoveAt(0);
        }
        shots.Add(new(drawn));
        lastChange = Engine.Interface.Stage.Main.ShowsLastScreen ? Frame : lastChange;
        drawn = null;
        foreach (var piece in glass.Shown.Where(piece => piece is { IsMoving: true, IsDrawn: true }))
        {
            Pass(piece);
        }
        return true;
    }

    /// <summary>After a cut or a wipe the picture has nothing to do with the last one.</summary>
    bool IsOther => footage is { IsCut: true, Frames: > 0 } || Game.Instance is { IsWiping: true };

    void Pass(Piece piece)
    {
        var canvas = piece.Element.Canvas!.Size;
        var scale = new Vector2(Shot.Width, Shot.Height) / canvas;
        int left = Math.Max(0, (int)(piece.Bounds.X * scale.X) - Shot.Near);
        int right = Math.Min(Shot.Width, (int)(piece.Bounds.Right * scale.X) + 1 + Shot.Near);
        int top = Math.Max(0, (int)(piece.Bounds.Y * scale.Y) - Shot.Near);
        int bottom = Math.Min(Shot.Height, (int)(piece.Bounds.Bottom * scale.Y) + 1 + Shot.Near);
        for (int y = top; y < bottom && left < right; y++)
        {
            passed.AsSpan(y * Shot.Width + left, right - left).Fill(Frame);
        }
    }

    /// <summary>No element has moved there for so many pictures.</summary>
    public bool IsCalm(int point, int pictures) => passed[point] <= Frame - pictures;

    /// <summary>It has been the same screen for so many pictures.</summary>
    public bool IsSameScreen(int pictures) => lastChange <= Frame - pictures;

    /// <summary>What the player sees there: the smallest element, a zone on the grass, or else the phase of play.</summary>
    public string NameAt(Vector2 share)
    {
        var piece = glass
            .Shown.Concat(glass.Gone)
            .Where(piece => piece.IsDrawn && piece.Bounds.Contains(share * piece.Element.Canvas!.Size))
            .MinBy(piece => piece.Area);
        return piece != null ? Names.Of(piece.Element)
            : World.FindAll<ZoneRenderer>().Any(zone => Covers(zone, share)) ? "zone"
            : Footage.Phase;
    }

    static bool Covers(ZoneRenderer zone, Vector2 share)
    {
        var camera = Engine.Drawing.Camera.Main!;
        var (least, most) = (Vector2.One, Vector2.Zero);
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-.5f, 0), new(.5f, 0), new(-.5f, 1), new(.5f, 1)])
        {
            var size = corner * zone.Size;
            var place = zone.IsUpright
                ? new Vector3(0, size.Y, size.X)
                : new Vector3(size.X, 0, size.Y - zone.Size.Y / 2);
            var seen = camera.WorldToViewport(Vector3.Transform(place, zone.Transform.ToWorldMatrix));
            (least, most) = (Vector2.Min(least, new(seen.X, 1 - seen.Y)), Vector2.Max(most, new(seen.X, 1 - seen.Y)));
        }
        return share.X >= least.X && share.Y >= least.Y && share.X <= most.X && share.Y <= most.Y;
    }
}
