namespace Engine;

/// <summary>What the game knows about the machine and the program it runs in. Tests and tools set their own values.</summary>
public static partial class Device
{
    static string? folder;

    public static string ProductName { get; set; } = "Game";
    public static string Version { get; set; } = typeof(Device).Assembly.GetName().Version?.ToString(3) ?? "1.0.0";

    /// <summary>Where everything the game writes belongs.</summary>
    public static string DataFolder
    {
        // Not verified: on a new account the system's folder may yet have to be made.
        get =>
            folder ??= Path.Combine(
                Environment.GetFolderPath(
                    Environment.SpecialFolder.LocalApplicationData,
                    Environment.SpecialFolderOption.DoNotVerify
                ),
                ProductName
            );
        set
        {
            folder = value;
            identifier = null;
        }
    }

    /// <summary>Where the game's own content lies.</summary>
    public static string ContentFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Two letters, such as "de".</summary>
    public static string Language { get; set; } = CultureInfo.CurrentUICulture.TwoLetterISOLanguageName;

    /// <summary>Keeps the display from going dark while the player only watches.</summary>
    public static bool KeepsScreenOn { get; set; }

    /// <summary>The window's drawing surface, in pixels.</summary>
    public static Vector2 ScreenSize { get; set; } = new(1280, 720);

    /// <summary>Asks the window for a width, a height and whether to fill the screen.</summary>
    public static event Action<int, int, bool>? ScreenWanted;

    public static void SetScreen(int width, int height, bool full)
    {
        if (ScreenWanted != null)
        {
            ScreenWanted(width, height, full);
        }
        else
        {
            ScreenSize = new(width, height);
        }
    }

    /// <summary>Set by <see cref="Quit"/>; the frame loop stops after this frame.</summary>
    public static bool QuitAsked { get; private set; }

    public static void Quit() => QuitAsked = true;
}
