namespace Engine.Drawing;

/// <summary>
/// Chooses the graphics preset. Before the first match or level of a session is shown, some pictures of it are drawn richly
/// behind the loading screen. The graphics card's own clock then tells whether the card is fast enough.
/// </summary>
static class QualityChooser
{
    const string PresetKey = "quality";
    const string AntialiasingKey = "antialiasing";

    /// <summary>Pictures with fewer triangles aren't tested, since menus say nothing about the speed of a match.</summary>
    const int MinTriangles = 30000;

    /// <summary>Number of pictures in a test. An idle graphics card needs some of them to reach its full speed.</summary>
    const int TestPictureCount = 20;

    /// <summary>
    /// Milliseconds that the graphics card may take for a rich picture, a little less than a sixtieth of a second.
    /// </summary>
    const double MaxMilliseconds = 15;

    /// <summary>
    /// Milliseconds that the graphics card may take for a rich picture without antialiasing if the next session is to have
    /// antialiasing, which can triple them.
    /// </summary>
    const double MaxMillisecondsForAntialiasing = 5;

    // If frames that take longer than this many seconds outnumber the others by this number, the test is repeated during
    // play: the window may have become larger, or the card slower because it is hot.
    const float SlowFrameSeconds = .021f;
    const int MaxSlowFrameSurplus = 150;

    /// <summary>
    /// On Linux, one of these files exists if there is a graphics card. Without a card, antialiasing is too slow.
    /// </summary>
    static readonly string[] graphicsDevices = ["/dev/dri", "/dev/nvidiactl", "/dev/dxg"];

    /// <summary>Whether this session needs no first test, or has had it.</summary>
    static bool hasChosen = true;

    static int testedPictureCount;
    static double shortestMilliseconds;

    /// <summary>Number by which slow frames have lately outnumbered the others.</summary>
    static int slowFrameSurplus;

    /// <summary>
    /// Whether the window uses antialiasing. This must be decided before the window opens, so it depends on the tests of
    /// earlier sessions.
    /// </summary>
    public static bool UsesAntialiasing { get; private set; }

    /// <summary>Whether the graphics card's time for the next picture is to be measured.</summary>
    public static bool IsTesting { get; private set; }

    static bool IsWorldVisible => WorldPainter.WindowTriangleCount >= MinTriangles && WorldPainter.IsPictureComplete;

    /// <summary>Chooses the preset for the start of the game. Must be called before the window opens.</summary>
    public static void ChooseAtStart()
    {
        hasChosen = false;
        IsTesting = false;
        GraphicsQuality.Current = GraphicsQuality.FindByName(Preferences.GetString(PresetKey)) ?? GraphicsQuality.Cheap;
        bool hasCard = !OperatingSystem.IsLinux() || graphicsDevices.Any(Path.Exists);
        UsesAntialiasing = Preferences.GetInt(AntialiasingKey, hasCard ? 1 : 0) == 1;
    }

    /// <summary>
    /// Chooses the cheap preset for the whole session, because there is no graphics card and the processor draws. Must be
    /// called after the window has opened.
    /// </summary>
    public static void ChooseForSoftwareDriver()
    {
        hasChosen = true;
        GraphicsQuality.Current = GraphicsQuality.Cheap;
        Preferences.SetInt(AntialiasingKey, 0);
    }

    /// <summary>Records how many seconds passed between two frames, and repeats the test if play has become slow.</summary>
    public static void AddFrame(float seconds)
    {
        if (IsTesting || !IsWorldVisible || GraphicsQuality.IsPresetLocked || !GraphicsQuality.Current.IsRich)
        {
            slowFrameSurplus = 0;
            return;
        }
        slowFrameSurplus = Math.Max(0, slowFrameSurplus + (seconds > SlowFrameSeconds ? 1 : -1));
        if (slowFrameSurplus == MaxSlowFrameSurplus)
        {
            slowFrameSurplus = 0;
            BeginTest();
        }
    }

    /// <summary>
    /// Begins the session's first test if a match or level has just been drawn completely for the first time. Must be called
    /// after each picture that isn't part of a test.
    /// </summary>
    public static void AddPicture()
    {
        if (!hasChosen && IsWorldVisible && !GraphicsQuality.IsPresetLocked)
        {
            BeginTest();
            WorldPainter.MarkIncomplete(); // keeps the loading screen
        }
    }

    static void BeginTest()
    {
        IsTesting = true;
        testedPictureCount = 0;
        shortestMilliseconds = double.MaxValue;
        GraphicsQuality.Current = GraphicsQuality.Rich;
    }

    /// <summary>
    /// Records for how many milliseconds the graphics card has worked on a picture of the test, and ends the test when it
    /// has seen enough.
    /// </summary>
    public static void AddTestPicture(double milliseconds)
    {
        if (!WorldPainter.IsPictureComplete)
        {
            return;
        }
        testedPictureCount++;
        shortestMilliseconds = Math.Min(shortestMilliseconds, milliseconds);
        if (testedPictureCount == TestPictureCount || shortestMilliseconds < MaxMillisecondsForAntialiasing)
        {
            EndTest();
        }
        else if (!hasChosen)
        {
            WorldPainter.MarkIncomplete(); // keeps the loading screen
        }
    }

    static void EndTest()
    {
        var quality = shortestMilliseconds < MaxMilliseconds ? GraphicsQuality.Rich : GraphicsQuality.Cheap;
        if (!hasChosen || !quality.IsRich)
        {
            Log.Info(
                $"The graphics preset is {quality.Name}: {GraphicsDriver.CardName} draws a rich picture in {shortestMilliseconds:0.0} ms."
            );
        }
        GraphicsQuality.Current = quality;
        Preferences.SetString(PresetKey, quality.Name);
        double limit = UsesAntialiasing ? MaxMilliseconds : MaxMillisecondsForAntialiasing;
        Preferences.SetInt(AntialiasingKey, shortestMilliseconds < limit ? 1 : 0);
        IsTesting = false;
        hasChosen = true;
    }
}
