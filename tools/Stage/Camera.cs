using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>Takes the pictures that a script asks for, when their frame has been drawn.</summary>
sealed class Camera(string folder)
{
    readonly List<string> wanted = [];
    readonly List<Film> films = [];
    readonly List<Film> finished = [];

    sealed record Film(string Name, double From, double Until, double Every)
    {
        /// <summary>
        /// The recorded pictures with their captions. They are shrunk in the background, so that recording doesn't slow
        /// down the game.
        /// </summary>
        public readonly List<Task<(Texture, string)>> Pictures = [];

        public bool IsDue(double now) => now + 1e-6 >= From + Pictures.Count * Every;

        public bool IsOver(double now) => now + 1e-6 >= Until;
    }

    public void Picture(string name) => wanted.Add(name);

    public void Record(string name, double from, double seconds, double every) =>
        films.Add(new(name, from, from + seconds, every));

    public bool WantsPicture(double now) => wanted.Count > 0 || (films.Count > 0 && IsDue(now));

    bool IsDue(double now) => films.Exists(f => f.IsDue(now));

    public bool IsRecording => films.Count > 0;

    /// <summary>Takes the pictures that are due. To be called when a frame has been drawn.</summary>
    public void Look(double now)
    {
        if (WantsPicture(now))
        {
            Take(now);
        }
    }

    void Take(double now)
    {
        var picture = Snapshot.Take();
        foreach (string name in wanted)
        {
            Save(picture, name);
        }
        if (wanted.Count > 0)
        {
            foreach (string text in Engine.Interface.Stage.Main.TextsWithoutRoom)
            {
                Console.WriteLine($"too little room for the text \"{text}\"");
            }
        }
        wanted.Clear();
        foreach (var film in films.Where(f => f.IsDue(now)))
        {
            string caption = FormattableString.Invariant($"{now:0.00}");
            film.Pictures.Add(Task.Run(() => (Snapshot.Shrink(picture, Math.Min(picture.Width, 958)), caption)));
        }
        finished.AddRange(films.Where(f => f.IsOver(now)));
        films.RemoveAll(f => f.IsOver(now));
    }

    /// <summary>Saves all recordings, also those that were cut short by the end of the script.</summary>
    public void Finish()
    {
        foreach (var film in finished.Concat(films).Where(film => film.Pictures.Count > 0))
        {
            Save(film);
        }
        finished.Clear();
        films.Clear();
    }

    void Save(Film film) => Save(Snapshot.Sheet([.. film.Pictures.Select(picture => picture.Result)]), film.Name);

    void Save(Texture picture, string name)
    {
        string file = Path.Combine(folder, name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        picture.Save(file);
        Console.WriteLine(file);
    }
}
