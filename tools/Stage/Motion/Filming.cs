using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Plays a screen, level or match once more, and takes pictures of its findings. Those on the pitch are shown from
/// nearby by a camera that stands still, so that jumps and slides are visible. All others are shown as the player sees
/// them.
/// </summary>
sealed class Filming
{
    const int Width = 640;
    const int Height = 360;

    /// <summary>Number of pictures on a sheet.</summary>
    const int Pictures = 20;
    const int FramesBefore = 8;
    const int FramesAfter = 8;

    /// <summary>
    /// Frames that are drawn before the first picture, since figures that come into the picture appear some frames
    /// late.
    /// </summary>
    const int Rehearsal = 12;

    const float Away = 11;
    const float Up = 4.5f;
    const float View = 36;

    /// <summary>Height in units at which the close-up camera aims: about the middle of a player.</summary>
    const float Aim = 2.2f;

    readonly List<Film> films;
    readonly string folder;

    /// <summary>
    /// Whether every frame is drawn. Screens wait until they are drawn, so findings in drawn pictures only repeat if
    /// everything is drawn again.
    /// </summary>
    readonly bool drawsAll;
    RenderTexture? picture;
    SceneObject? eye;

    /// <summary>
    /// Number of the current frame, counted as the detectors do: their first frame comes before anything is drawn.
    /// </summary>
    long frame = 1;

    /// <summary>Ends the play when all findings have been recorded.</summary>
    sealed class EndOfFilm : Exception;

    sealed class Film(Find find, string file)
    {
        public Find Find { get; } = find;
        public string File { get; } = file;
        public long First { get; } = find.From - FramesBefore;
        public long Last { get; } = find.To + FramesAfter;
        public long Every { get; } = 1 + (find.To - find.From + FramesBefore + FramesAfter) / Pictures;
        public List<(Texture, string)> Taken { get; } = [];

        public bool Wants(long frame) => frame >= First && frame <= Last && (frame - First) % Every == 0;
    }

    Filming(IEnumerable<Find> finds, string name, string folder, bool drawsAll)
    {
        this.folder = folder;
        this.drawsAll = drawsAll;
        films = [.. finds.Select(find => new Film(find, $"{name} {find.Kind} {find.From}.png".Replace(' ', '-')))];
    }

    /// <summary>
    /// Opens the window. This comes before the first play, since the recorded play must happen in the same window to go
    /// the same way.
    /// </summary>
    /// <param name="isFilmed">
    /// Whether pictures will be saved. For detectors that only compare pictures, a smaller window is enough.
    /// </param>
    public static void Open(bool isFilmed)
    {
        int smaller = isFilmed ? 1 : 2;
        Host.Open("Strikora", Width / smaller, Height / smaller, hidden: true);
        Host.Paints = false;
    }

    /// <param name="drawsAll">Whether every frame was drawn when the findings were made.</param>
    public static void Take(Show show, IReadOnlyCollection<Find> finds, string folder, bool drawsAll)
    {
        if (finds.Count > 0)
        {
            new Filming(finds, show.Name, folder, drawsAll).Play(show);
        }
    }

    void Play(Show show)
    {
        using var game = new GameDriver(seed: show.Seed);
        show.Begin(game);
        Host.Paints = drawsAll;
        game.BeforeFrame = Prepare;
        Screen.Finished += Look;
        try
        {
            show.Play(game);
        }
        catch (EndOfFilm) { }
        finally
        {
            Screen.Finished -= Look;
            Host.Paints = false;
        }
        foreach (var film in films.Where(film => film.Taken.Count > 0))
        {
            string file = Path.Combine(folder, film.File);
            Snapshot.Sheet(film.Taken).Save(file);
            Console.WriteLine($"{file}: {film.Find.Text}");
        }
    }

    /// <summary>Decides before each frame whether it will be drawn, and places the close-up camera.</summary>
    void Prepare()
    {
        frame++;
        if (films.All(film => frame > film.Last))
        {
            throw new EndOfFilm();
        }
        var next = films.Where(film => frame >= film.First - Rehearsal && frame <= film.Last).MinBy(film => film.First);
        Host.Paints = drawsAll || next != null;
        if (next?.Find.Place is { } place)
        {
            Place(place.Flat());
        }
    }

    void Place(Vector3 place)
    {
        if (eye is not { IsDestroyed: false })
        {
            eye = new("Close-up");
            eye.Add(new Engine.Drawing.Camera { FieldOfView = View, TargetTexture = picture ??= new(Width, Height) });
        }
        var from = place + new Vector3(0, Up, -Away);
        eye.Transform.Place(from, Maths.Look(place + new Vector3(0, Aim, 0) - from));
    }

    /// <summary>Copies the drawn frame for each finding that needs it.</summary>
    void Look()
    {
        foreach (var film in films.Where(film => film.Wants(frame)))
        {
            var copy = film.Find.Place == null ? Snapshot.Take() : CloseUp();
            string mark = frame >= film.Find.From && frame <= film.Find.To ? " *" : "";
            film.Taken.Add((copy, $"{frame - film.Find.From:+0;-0;0}{mark}"));
        }
    }

    Texture CloseUp()
    {
        var copy = new Texture(Width, Height);
        picture!.CopyTo(copy, 0);
        return copy;
    }
}
