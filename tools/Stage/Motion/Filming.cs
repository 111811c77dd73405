using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Plays a show once more and films its finds: those on the pitch from nearby, with an eye that stands still, so that
/// whatever jumps or slides does so in the picture too; all others as the player sees them.
/// </summary>
sealed class Filming
{
    const int Width = 640;
    const int Height = 360;

    /// <summary>Pictures on a sheet.</summary>
    const int Pictures = 20;
    const int FramesBefore = 8;
    const int FramesAfter = 8;

    /// <summary>Figures that come into the picture are drawn some frames later.</summary>
    const int Rehearsal = 12;

    const float Away = 11;
    const float Up = 4.5f;
    const float View = 36;

    /// <summary>About the middle of a man.</summary>
    const float Aim = 2.2f;

    readonly List<Film> films;
    readonly string folder;

    /// <summary>Screens wait until they are drawn: who was judged by the picture shows the same only if all of it is drawn again.</summary>
    readonly bool drawsAll;
    RenderTexture? picture;
    SceneObject? eye;

    /// <summary>As the judges count, who first look before anything is drawn.</summary>
    long frame = 1;

    /// <summary>The show has been filmed as far as anybody wants to see it.</summary>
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

    /// <summary>Before anything is played that will be filmed: the first round has to see the same window.</summary>
    /// <param name="isFilmed">Those who only judge a picture see enough in a smaller one.</param>
    public static void Open(bool isFilmed)
    {
        int smaller = isFilmed ? 1 : 2;
        Host.Open("Strikora", Width / smaller, Height / smaller, hidden: true);
        Host.Paints = false;
    }

    /// <param name="drawsAll">The finds were made while every frame was drawn.</param>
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

    /// <summary>Before the frame is played: whether it is drawn, and from where.</summary>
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

    /// <summary>When the frame has been drawn.</summary>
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
