using Engine.Drawing;

namespace Strikora.Stage;

/// <summary>
/// Watches a playthrough: checks the log and the screen twice a second, prints what happens and takes pictures.
/// </summary>
sealed class Inspector
{
    const int FramesBetweenLooks = 30;

    readonly GameDriver game;
    readonly Tally tally;
    readonly string? pictureFolder;
    readonly HashSet<string> pictured = [];
    readonly Glimpses? glimpses;
    readonly MemoryWatch memory;
    long frames;

    /// <param name="glimpses">Chooses the frames to draw; null if nothing is drawn, or only the saved pictures.</param>
    public Inspector(GameDriver game, Tally tally, string? pictureFolder, Glimpses? glimpses)
    {
        this.glimpses = glimpses;
        memory = new(tally);
        this.game = game;
        this.tally = tally;
        this.pictureFolder = pictureFolder == null ? null : Directory.CreateDirectory(pictureFolder).FullName;
        game.BeforeFrame = Watch;
    }

    double MinutesPlayed => frames * GameDriver.FrameSeconds / 60.0;

    int Day => (game.Now.Date - GameDriver.FirstDay.Date).Days + 1;

    public void Tell(string what) =>
        Console.Error.WriteLine(FormattableString.Invariant($"day {Day}, {MinutesPlayed:0.0} min: {what}"));

    public void Fail(string fault)
    {
        if (!tally.Faults.Contains(fault))
        {
            tally.Faults.Add(fault);
            Tell("ERROR " + fault);
        }
    }

    /// <summary>Saves a picture of the screen, but only once for each name.</summary>
    public void Picture(string name)
    {
        glimpses?.Look();
        if (pictureFolder != null && pictured.Add(name))
        {
            ScreenPictures.Take(game).Save(Path.Combine(pictureFolder, $"{pictured.Count:000}-{name}.png"));
            Host.Paints = false;
        }
    }

    public void EndDay() => Tell(memory.EndDay(Day).ToString());

    /// <summary>Completes the results. Trophies and coins are read from the save file.</summary>
    public void Finish()
    {
        Look();
        EndDay();
        tally.FramesDrawn = glimpses?.Drawn ?? 0;
        tally.Trophies = Belongings.OnDisk().Trophies;
        tally.TrophiesInGame = Database.Trophies.AllTrophies.Count();
        tally.MinutesPlayed = Math.Round(MinutesPlayed, 1);
        tally.Days = Day;
        tally.Coins = Belongings.OnDisk().Coins;
    }

    void Watch()
    {
        glimpses?.ChooseFrame();
        if (++frames % FramesBetweenLooks == 0)
        {
            memory.Look();
            Look();
        }
    }

    void Look()
    {
        foreach (string fault in LoggedErrors.TakeUnexpected().Concat(ScreenCheck.Faults(atRest: false)))
        {
            Fail(fault);
        }
    }
}
