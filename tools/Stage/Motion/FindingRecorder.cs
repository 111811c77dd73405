using Engine.Drawing;
using Engine.Host;

namespace Strikora.Stage;

/// <summary>
/// Plays a screen, level or match once more, and takes pictures of its findings. Those on the pitch are shown from nearby by
/// a camera that stands still, so that jumps and slides are visible. All others are shown as the user sees them.
/// </summary>
sealed class FindingRecorder
{
    /// <summary>Width in pixels of the pictures that are kept for a sheet.</summary>
    const int PictureWidth = 640;

    // Size in pixels at which the close-up camera draws. Its pictures are then reduced, which smooths their edges.
    const int CloseUpWidth = 1280;
    const int CloseUpHeight = 720;

    const int PicturesPerSheet = 20;
    const int FramesBeforeFinding = 8;
    const int FramesAfterFinding = 8;

    /// <summary>
    /// Frames that are drawn before the first picture, since figures that come into the picture appear some frames
    /// late.
    /// </summary>
    const int WarmUpFrames = 12;

    const float CameraDistance = 11;
    const float CameraHeight = 4.5f;
    const float CloseUpFieldOfView = 36;

    /// <summary>Height in units at which the close-up camera aims: about the middle of a player.</summary>
    const float CameraAimHeight = 2.2f;

    readonly List<Recording> recordings;
    readonly string folder;

    /// <summary>
    /// Whether every frame is drawn. This must be as in the search for findings: screens wait until they are drawn, so the
    /// findings would otherwise occur in other frames.
    /// </summary>
    readonly bool drawsAllFrames;
    RenderTexture? picture;
    SceneObject? closeUpCamera;

    /// <summary>
    /// Number of the current frame. It starts at 1 to match the detectors, which see each frame one frame later.
    /// </summary>
    long frame = 1;

    /// <summary>Thrown to stop playing when all findings have been recorded.</summary>
    sealed class RecordingFinishedException : Exception;

    sealed class Recording(Finding finding, string file)
    {
        public Finding Finding { get; } = finding;
        public string FileName { get; } = file;
        public long FirstFrame { get; } = finding.FirstFrame - FramesBeforeFinding;
        public long LastFrame { get; } = finding.LastFrame + FramesAfterFinding;
        public long PictureIntervalFrames { get; } =
            1 + (finding.LastFrame - finding.FirstFrame + FramesBeforeFinding + FramesAfterFinding) / PicturesPerSheet;
        public List<(Texture, string)> Pictures { get; } = [];

        public bool Includes(long frame) =>
            frame >= FirstFrame && frame <= LastFrame && (frame - FirstFrame) % PictureIntervalFrames == 0;
    }

    FindingRecorder(IEnumerable<Finding> findings, string name, string folder, bool drawsAllFrames)
    {
        this.folder = folder;
        this.drawsAllFrames = drawsAllFrames;
        recordings =
        [
            .. findings.Select(find => new Recording(
                find,
                $"{name} {find.Kind} {find.FirstFrame}.png".Replace(' ', '-')
            )),
        ];
    }

    /// <param name="drawsAllFrames">Whether every frame was drawn when the findings were made.</param>
    public static void Record(
        Scenario scenario,
        IReadOnlyCollection<Finding> findings,
        string folder,
        bool drawsAllFrames
    )
    {
        if (findings.Count > 0)
        {
            new FindingRecorder(findings, scenario.Name, folder, drawsAllFrames).Play(scenario);
        }
    }

    void Play(Scenario scenario)
    {
        using var game = new GameDriver(seed: scenario.Seed);
        scenario.Begin(game);
        GameHost.DrawsFrames = drawsAllFrames;
        game.BeforeFrame = Prepare;
        FramePainter.Finished += Look;
        try
        {
            scenario.Play(game);
        }
        catch (RecordingFinishedException) { }
        finally
        {
            FramePainter.Finished -= Look;
            GameHost.DrawsFrames = false;
        }
        foreach (var film in recordings.Where(film => film.Pictures.Count > 0))
        {
            string file = Path.Combine(folder, film.FileName);
            Screenshot.ArrangeOnSheet(film.Pictures).Save(file);
            Console.WriteLine($"{file}: {film.Finding.Text}");
        }
    }

    /// <summary>Decides before each frame whether it will be drawn, and places the close-up camera.</summary>
    void Prepare()
    {
        frame++;
        if (recordings.All(film => frame > film.LastFrame))
        {
            throw new RecordingFinishedException();
        }
        var next = recordings
            .Where(film => frame >= film.FirstFrame - WarmUpFrames && frame <= film.LastFrame)
            .MinBy(film => film.FirstFrame);
        GameHost.DrawsFrames = drawsAllFrames || next != null;
        if (next?.Finding.Position is { } place)
        {
            PlaceCamera(place.Flat());
        }
    }

    void PlaceCamera(Vector3 position)
    {
        if (closeUpCamera is not { IsDestroyed: false })
        {
            closeUpCamera = new("Close-up");
            closeUpCamera.Add(
                new Engine.Drawing.Camera
                {
                    FieldOfView = CloseUpFieldOfView,
                    TargetTexture = picture ??= new(CloseUpWidth, CloseUpHeight),
                }
            );
        }
        var from = position + new Vector3(0, CameraHeight, -CameraDistance);
        closeUpCamera.Transform.SetPositionAndRotation(
            from,
            Maths.Look(position + new Vector3(0, CameraAimHeight, 0) - from)
        );
    }

    /// <summary>Copies the drawn frame for each finding that needs it.</summary>
    void Look()
    {
        foreach (var film in recordings.Where(film => film.Includes(frame)))
        {
            var copy = film.Finding.Position == null ? Screenshot.Take() : CopyCloseUp();
            string mark = frame >= film.Finding.FirstFrame && frame <= film.Finding.LastFrame ? " *" : "";
            film.Pictures.Add(
                (Screenshot.Shrink(copy, PictureWidth), $"{frame - film.Finding.FirstFrame:+0;-0;0}{mark}")
            );
        }
    }

    Texture CopyCloseUp()
    {
        var copy = new Texture(CloseUpWidth, CloseUpHeight);
        picture!.CopyTo(copy, 0);
        return copy;
    }
}
