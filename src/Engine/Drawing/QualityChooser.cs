namespace Engine.Drawing;

/// <summary>
/// Chooses the graphics preset from the time that frames take, and remembers it. The first session begins with the
/// cheap preset: players don't notice when graphics get better, but they do notice a slow first scene.
/// </summary>
static class QualityChooser
{
    const string Remembered = "quality";
    const int Frames = 90;

    /// <summary>Frames with fewer triangles don't count, since menus say nothing about the speed of a match.</summary>
    const int LeastTriangles = 30000;

    // Milliseconds of work per frame above which the preset becomes cheap, and below which it becomes rich. The rich
    // preset takes at most four times as long as the cheap one.
    const double TooSlow = 25;
    const double MuchRoom = 4;

    static readonly double[] times = new double[Frames];
    static int count;
    static bool hasFailed;

    /// <summary>
    /// On Linux, one of these files exists if there is a graphics card. Without a card, antialiasing makes each frame
    /// two thirds longer.
    /// </summary>
    static readonly string[] cards = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>
    /// Whether the window uses antialiasing. This can't be changed after the window has opened, so the first session
    /// uses it if there is a graphics card.
    /// </summary>
    public static bool SmoothEdges { get; private set; }

    /// <summary>Chooses the preset for the start of the game. Must be called before the window opens.</summary>
    public static void Begin()
    {
        var remembered = Quality.Named(Preferences.GetString(Remembered));
        Quality.Current = remembered ?? Quality.Cheap;
        SmoothEdges = remembered?.IsRich ?? (!OperatingSystem.IsLinux() || cards.Any(Path.Exists));
    }

    /// <summary>
    /// Records the milliseconds that a frame worked, without waiting times, and changes the preset if necessary.
    /// </summary>
    public static void Note(double milliseconds)
    {
        if (Quality.IsFixed || Cost.Triangles < LeastTriangles || Scenes.IsLoading)
        {
            count = 0;
            return;
        }
        times[count++] = milliseconds;
        if (count < Frames)
        {
            return;
        }
        count = 0;
        Array.Sort(times);
        double usual = times[Frames / 2];
        if (usual > TooSlow && !hasFailed && (Quality.Current.IsRich || SmoothEdges))
        {
            hasFailed = true;
            Choose(Quality.Cheap);
        }
        else if (!Quality.Current.IsRich && usual < MuchRoom && !hasFailed && !Time.VerticalSync)
        {
            Choose(Quality.Rich);
        }
    }

    static void Choose(Quality quality)
    {
        Quality.Current = quality;
        Preferences.SetString(Remembered, quality.Name);
        Log.Info($"The graphics preset is now {quality.Name}.");
    }
}
