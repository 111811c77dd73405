namespace Engine.Drawing;

/// <summary>
/// Finds out what the machine can carry while the player plays, and remembers it. It begins with the cheap pictures: they
/// getting better goes unnoticed, a slow first scene doesn't.
/// </summary>
static class QualityChooser
{
    const string Remembered = "quality";
    const int Frames = 90;

    /// <summary>Menus tell nothing: only pictures of at least so many triangles count.</summary>
    const int LeastTriangles = 30000;

    // Milliseconds of work in a frame. The rich pictures take at most four times as long as the cheap ones.
    const double TooSlow = 25;
    const double MuchRoom = 4;

    static readonly double[] times = new double[Frames];
    static int count;
    static bool hasFailed;

    /// <summary>What a driver without a card is spared: smooth edges cost it two thirds of a frame on top.</summary>
    static readonly string[] cards = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>Whether the window is to have smooth edges. They can't be had later, so a first session tries them.</summary>
    public static bool SmoothEdges { get; private set; }

    /// <summary>Before the window opens.</summary>
    public static void Begin()
    {
        var remembered = Quality.Named(Preferences.GetString(Remembered));
        Quality.Current = remembered ?? Quality.Cheap;
        SmoothEdges = remembered?.IsRich ?? (!OperatingSystem.IsLinux() || cards.Any(Path.Exists));
    }

    /// <summary>How long a frame worked, without waiting for its time.</summary>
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
        Log.Info($"The pictures are {quality.Name} from now on.");
    }
}
