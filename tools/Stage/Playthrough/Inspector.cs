using Engine.Host;

namespace Strikora.Stage;

/// <summary>
/// Watches a playthrough: checks the log and the screen twice a second, prints what happens and takes pictures.
/// </summary>
sealed class Inspector
{
    const int FramesBetweenChecks = 30;

    readonly GameDriver game;
    readonly Tally tally;
    readonly string? pictureFolder;
    readonly HashSet<string> savedPictures = [];
    readonly DrawnFrameSelector? frameSelector;
    readonly MemoryWatch memoryWatch;
    long frameCount;

    /// <param name="frameSelector">
    /// Chooses the frames to draw; null if no frames are drawn except for saved pictures.
    /// </param>
    public Inspector(GameDriver game, Tally tally, string? pictureFolder, DrawnFrameSelector? frameSelector)
    {
        this.frameSelector = frameSelector;
        memoryWatch = new(tally);
        this.game = game;
        this.tally = tally;
        this.pictureFolder = pictureFolder == null ? null : Directory.CreateDirectory(pictureFolder).FullName;
        game.BeforeFrame = Watch;
    }

    double MinutesPlayed => frameCount * GameDriver.FrameSeconds / 60.0;

    int Day => (game.Now.Date - GameDriver.StartTime.Date).Days + 1;

    public void Report(string what) =>
        Console.Error.WriteLine(FormattableString.Invariant($"day {Day}, {MinutesPlayed:0.0} min: {what}"));

    public void Fail(string fault)
    {
        if (!tally.Faults.Contains(fault))
        {
            tally.Faults.Add(fault);
            Report("ERROR " + fault);
        }
    }

    /// <summary>Saves a picture of the screen, but only once for each name.</summary>
    public void SavePicture(string name)
    {
        frameSelector?.RequestDrawing();
        if (pictureFolder != null && savedPictures.Add(name))
        {
            ScreenPictures.TakePicture(game).Save(Path.Combine(pictureFolder, $"{savedPictures.Count:000}-{name}.png"));
            GameHost.DrawsFrames = false;
        }
    }

    public void EndDay() => Report(memoryWatch.EndDay(Day).ToString());

    /// <summary>Completes the results. Trophies and coins are read from the save file.</summary>
    public void Finish()
    {
        Look();
        EndDay();
        tally.FramesDrawn = frameSelector?.DrawnFrames ?? 0;
        tally.Trophies = Belongings.ReadFromDisk().Trophies;
        tally.TrophiesInGame = Database.Trophies.AllTrophies.Count();
        tally.MinutesPlayed = Math.Round(MinutesPlayed, 1);
        tally.Days = Day;
        tally.Coins = Belongings.ReadFromDisk().Coins;
    }

    void Watch()
    {
        frameSelector?.DecideWhetherToDraw();
        if (++frameCount % FramesBetweenChecks == 0)
        {
            memoryWatch.Look();
            Look();
        }
    }

    void Look()
    {
        foreach (string fault in LoggedErrors.TakeUnexpected().Concat(ScreenCheck.FindErrors(hasSettled: false)))
        {
            Fail(fault);
        }
    }
}
