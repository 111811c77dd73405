namespace Engine.Drawing;

/// <summary>
/// Chooses the graphics preset from the time that frames take, and remembers it. The first session begins with the
/// cheap preset: players don't notice when graphics get better, but they do notice a slow first scene.
/// </summary>
static class QualityChooser
{
    const string PreferenceKey = "quality";
    const int MeasuredFrameCount = 90;

    /// <summary>Frames with fewer triangles don't count, since menus say nothing about the speed of a match.</summary>
    const int MinTriangles = 30000;

    // Milliseconds of work per frame above which the preset becomes cheap, and below which it becomes rich. The second value
    // is much lower, since the rich preset takes up to four times as long.
    const double SlowFrameMilliseconds = 25;
    const double FastFrameMilliseconds = 4;

    static readonly double[] times = new double[MeasuredFrameCount];
    static int count;
    static bool hasBeenTooSlow;

    /// <summary>
    /// On Linux, one of these files exists if there is a graphics card. Without a card, antialiasing is too slow.
    /// </summary>
    static readonly string[] graphicsDevices = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>
    /// Whether the window uses antialiasing. This can't be changed after the window has opened, so the first session
    /// uses it if there is a graphics card.
    /// </summary>
    public static bool UsesAntialiasing { get; private set; }

    /// <summary>Chooses the preset for the start of the game. Must be called before the window opens.</summary>
    public static void ChooseAtStart()
    {
        var remembered = GraphicsQuality.FindByName(Preferences.GetString(PreferenceKey));
        GraphicsQuality.Current = remembered ?? GraphicsQuality.Cheap;
        UsesAntialiasing = remembered?.IsRich ?? (!OperatingSystem.IsLinux() || graphicsDevices.Any(Path.Exists));
    }

    /// <summary>
    /// Records the milliseconds that a frame worked, without waiting times, and changes the preset if necessary.
    /// </summary>
    public static void AddFrameTime(double milliseconds)
    {
        if (GraphicsQuality.IsPresetLocked || RenderStatistics.TriangleCount < MinTriangles || Scenes.IsLoading)
        {
            count = 0;
            return;
        }
        times[count++] = milliseconds;
        if (count < MeasuredFrameCount)
        {
            return;
        }
        count = 0;
        Array.Sort(times);
        double usual = times[MeasuredFrameCount / 2];
        if (usual > SlowFrameMilliseconds && !hasBeenTooSlow && (GraphicsQuality.Current.IsRich || UsesAntialiasing))
        {
            hasBeenTooSlow = true;
            Choose(GraphicsQuality.Cheap);
        }
        else if (
            !GraphicsQuality.Current.IsRich
            && usual < FastFrameMilliseconds
            && !hasBeenTooSlow
            && !Time.UsesVerticalSync
        )
        {
            Choose(GraphicsQuality.Rich);
        }
    }

    static void Choose(GraphicsQuality quality)
    {
        GraphicsQuality.Current = quality;
        Preferences.SetString(PreferenceKey, quality.Name);
        Log.Info($"The graphics preset is now {quality.Name}.");
    }
}
