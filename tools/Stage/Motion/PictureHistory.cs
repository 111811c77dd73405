using Engine.Drawing;
using Engine.Host;
using Strikora.Foundation.Look;
using Strikora.Menu;
using Strikora.Practice;

namespace Strikora.Stage;

/// <summary>Small copies of the last pictures that the window has shown since the last cut.</summary>
sealed class PictureHistory
{
    const int MaxPictures = 12;

    /// <summary>Smallest area of a large panel in square canvas units: a quarter of the screen.</summary>
    const float MinPanelArea = 1920 * 1080 / 4;

    readonly List<Thumbnail> pictures = [];
    readonly ScreenHistory screenHistory;
    readonly PitchHistory pitchHistory;
    readonly MovementMap movementMap;

    long lastScreenChangeFrame;

    long lastCameraMovementFrame;
    Texture? newPicture;

    public PictureHistory(ScreenHistory screenHistory, PitchHistory pitchHistory)
    {
        this.screenHistory = screenHistory;
        this.pitchHistory = pitchHistory;
        movementMap = new(screenHistory, pitchHistory);
    }

    /// <summary>Number of the current frame, counted from the beginning of the screen, level or match.</summary>
    public long FrameNumber { get; private set; }
    public int Count => pictures.Count;

    /// <summary>The picture that is the given number of pictures older than the last one.</summary>
    public Thumbnail this[int before] => pictures[^(before + 1)];

    public bool ShowsPitch => pitchHistory.VisibleFrames > 0;

    /// <summary>Copies the window's picture when it is complete.</summary>
    public void Look() => newPicture = Screenshot.Take();

    /// <summary>
    /// To be called once after each frame, after pitch and interface were observed. Returns false if there is no new
    /// picture.
    /// </summary>
    public bool Watch()
    {
        FrameNumber++;
        if (HasCut)
        {
            pictures.Clear();
        }
        if (newPicture == null || Engine.Interface.Stage.Main.IsNextScreenIncomplete)
        {
            // The window still shows the last picture.
            return false;
        }
        if (pictures.Count == MaxPictures)
        {
            pictures.RemoveAt(0);
        }
        pictures.Add(new(newPicture));
        lastScreenChangeFrame = IsScreenChanging ? FrameNumber : lastScreenChangeFrame;
        lastCameraMovementFrame = ShowsPitch && HasCameraMoved ? FrameNumber : lastCameraMovementFrame;
        newPicture = null;
        movementMap.Watch(FrameNumber);
        return true;
    }

    /// <summary>Whether one screen is opening over another, or a large panel is sliding in or out.</summary>
    bool IsScreenChanging =>
        Engine.Interface.Stage.Main.IsLastScreenVisible
        || screenHistory.ShownElements.Any(piece =>
            piece is { IsMoving: true, HasOwnDrawing: true } && piece.Area > MinPanelArea
        );

    /// <summary>Whether the picture can't be compared with the last one, as after a cut or a wipe.</summary>
    bool HasCut => pitchHistory is { IsCutNow: true, VisibleFrames: > 0 } || Game.Instance is { IsWipeRunning: true };

    /// <summary>Whether nothing has moved at the pixel in the given number of last pictures.</summary>
    public bool WasStillAt(int pixel, int pictures) => movementMap.LastMovementFrameAt(pixel) <= FrameNumber - pictures;

    bool HasCameraMoved
    {
        get
        {
            const float Turn = .1f;
            const float Step = .05f;
            return PitchHistory.DegreesBetween(pitchHistory.CameraRotation, pitchHistory.LastCameraRotation) > Turn
                || pitchHistory.CameraPosition.Step.Length() > Step;
        }
    }

    /// <summary>Whether the camera has stood still in the given number of last pictures.</summary>
    public bool WasCameraStill(int pictures) => lastCameraMovementFrame <= FrameNumber - pictures;

    /// <summary>Whether the given number of last pictures all show the same screen.</summary>
    public bool WasSameScreen(int pictures) => lastScreenChangeFrame <= FrameNumber - pictures;

    /// <summary>
    /// Names what the picture shows at a position: the smallest element, the aim arrow, a zone on the grass, or otherwise
    /// the phase of play.
    /// </summary>
    /// <param name="frames">Elements that disappeared within this number of last frames count, too.</param>
    public string DescribePosition(Vector2 position, int frames)
    {
        var piece = screenHistory
            .FindVisibleWithin(frames)
            .Where(piece =>
                piece.HasOwnDrawing
                && piece.Element.Canvas is { } canvas
                && piece.Bounds.Contains(position * canvas.Size)
            )
            .Where(piece => piece.Element is not (Sparks or Twinkles or Confetti or FlyingCoins))
            .MinBy(piece => piece.Area);
        return piece != null ? ReportNames.PathOf(piece.Element)
            : World.FindAll<PenaltyArrow>().Any(arrow => Covers(arrow, position)) ? "aim arrow"
            : World.FindAll<ZoneRenderer>().Any(zone => Covers(zone, position)) ? "zone"
            : PitchHistory.PhaseName;
    }

    static bool Covers(PenaltyArrow arrow, Vector2 position)
    {
        float half = arrow.pictureLength * arrow.arrowSprite.LocalScale.Y / 2;
        return PitchHistory
            .RectangleInPicture(new(half, 0, 0), new(half, 1, 1), arrow.arrow.ToWorldMatrix)
            .Contains(position);
    }

    static bool Covers(ZoneRenderer zone, Vector2 position)
    {
        var (width, length) = (zone.Size.X / 2, zone.Size.Y / 2);
        var area = zone.IsUpright
            ? PitchHistory.RectangleInPicture(new(0, length, 0), new(0, length, width), zone.Transform.ToWorldMatrix)
            : PitchHistory.RectangleInPicture(Vector3.Zero, new(width, 0, length), zone.Transform.ToWorldMatrix);
        return area.Contains(position);
    }
}
