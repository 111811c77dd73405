using Engine.Drawing;
using Strikora.Foundation.Look;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>The last pictures that the window has shown, at most since the last cut.</summary>
sealed class Reel
{
    const int Kept = 12;

    /// <summary>Smallest area of a large panel in square canvas units: a quarter of the screen.</summary>
    const float LargePanel = 1920 * 1080 / 4;

    readonly List<Shot> shots = [];
    readonly Glass glass;
    readonly Footage footage;
    readonly Traffic traffic;

    /// <summary>The last frame in which one screen replaced another.</summary>
    long lastChange;

    /// <summary>The last frame in which the camera moved visibly.</summary>
    long lastPan;
    Texture? drawn;

    public Reel(Glass glass, Footage footage)
    {
        this.glass = glass;
        this.footage = footage;
        traffic = new(glass, footage);
    }

    /// <summary>Number of the current frame, counted from the beginning of the screen, level or match.</summary>
    public long Frame { get; private set; }
    public int Count => shots.Count;

    /// <summary>The picture that is the given number of pictures older than the last one.</summary>
    public Shot this[int before] => shots[^(before + 1)];

    public bool ShowsPitch => footage.Frames > 0;

    /// <summary>Copies the window's picture when it is complete.</summary>
    public void Look() => drawn = Snapshot.Take();

    /// <summary>
    /// To be called once after each frame, after pitch and interface were observed. Returns false if there is no new
    /// picture.
    /// </summary>
    public bool Watch()
    {
        Frame++;
        if (IsOther)
        {
            shots.Clear();
        }
        if (drawn == null || Engine.Interface.Stage.Main.IsLate)
        {
            // The player still sees the last picture.
            return false;
        }
        if (shots.Count == Kept)
        {
            shots.RemoveAt(0);
        }
        shots.Add(new(drawn));
        lastChange = IsChanging ? Frame : lastChange;
        lastPan = ShowsPitch && HasPanned ? Frame : lastPan;
        drawn = null;
        traffic.Watch(Frame);
        return true;
    }

    /// <summary>Whether one screen is opening over another, or a large panel is sliding in or out.</summary>
    bool IsChanging =>
        Engine.Interface.Stage.Main.ShowsLastScreen
        || glass.Shown.Any(piece => piece is { IsMoving: true, IsDrawn: true } && piece.Area > LargePanel);

    /// <summary>Whether the picture can't be compared with the last one, as after a cut or a wipe.</summary>
    bool IsOther => footage is { IsCut: true, Frames: > 0 } || Game.Instance is { IsWiping: true };

    /// <summary>Whether nothing has moved at the point in the given number of last pictures.</summary>
    public bool IsCalm(int point, int pictures) => traffic.LastAt(point) <= Frame - pictures;

    bool HasPanned
    {
        get
        {
            const float Turn = .1f;
            const float Step = .05f;
            return Footage.Degrees(footage.EyeTurn, footage.EyeTurnBefore) > Turn || footage.Eye.Step.Length() > Step;
        }
    }

    /// <summary>Whether the camera has stood still in the given number of last pictures.</summary>
    public bool IsStill(int pictures) => lastPan <= Frame - pictures;

    /// <summary>Whether the given number of last pictures all show the same screen.</summary>
    public bool IsSameScreen(int pictures) => lastChange <= Frame - pictures;

    /// <summary>
    /// Names what the player sees at a position of the picture: the smallest element, the aim arrow, a zone on the
    /// grass, or otherwise the phase of play.
    /// </summary>
    /// <param name="frames">Elements that disappeared within this number of last frames count, too.</param>
    public string NameAt(Vector2 share, int frames)
    {
        var piece = glass
            .SeenFor(frames)
            .Where(piece =>
                piece.IsDrawn && piece.Element.Canvas is { } canvas && piece.Bounds.Contains(share * canvas.Size)
            )
            .Where(piece => piece.Element is not (Sparks or Twinkles or Confetti or FlyingCoins))
            .MinBy(piece => piece.Area);
        return piece != null ? Names.Of(piece.Element)
            : World.FindAll<PenaltyArrow>().Any(arrow => Covers(arrow, share)) ? "aim arrow"
            : World.FindAll<ZoneRenderer>().Any(zone => Covers(zone, share)) ? "zone"
            : Footage.Phase;
    }

    static bool Covers(PenaltyArrow arrow, Vector2 share)
    {
        float half = arrow.pictureLength * arrow.arrowSprite.LocalScale.Y / 2;
        return Footage.AreaOf(new(half, 0, 0), new(half, 1, 1), arrow.arrow.ToWorldMatrix).Contains(share);
    }

    static bool Covers(ZoneRenderer zone, Vector2 share)
    {
        var (width, length) = (zone.Size.X / 2, zone.Size.Y / 2);
        var area = zone.IsUpright
            ? Footage.AreaOf(new(0, length, 0), new(0, length, width), zone.Transform.ToWorldMatrix)
            : Footage.AreaOf(Vector3.Zero, new(width, 0, length), zone.Transform.ToWorldMatrix);
        return area.Contains(share);
    }
}
