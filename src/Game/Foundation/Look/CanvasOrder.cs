namespace Strikora.Foundation.Look;

/// <summary>Which canvas lies above which: higher numbers above lower ones, equal ones in the order they were made.</summary>
public static class CanvasOrder
{
    // In the menu.
    public const int MenuBoard = -30;
    public const int HomeBackdrop = -20;
    public const int MenuFlash = -10;
    public const int ScreenBackdrop = -5;
    public const int Screen = 0;

    /// <summary>What slides over a screen and leaves the header free, such as a map's detail panel.</summary>
    public const int ScreenPanel = 4;
    public const int KitChooser = 8;
    public const int Header = 10;

    /// <summary>Winning moments that cover the header too: a trophy, a promotion, the end of a competition.</summary>
    public const int Celebration = 30;

    // Over the pitch, in a match or a level.
    public const int Regions = -1;
    public const int FieldBoards = 0;
    public const int PlayerMarks = 1;
    public const int Controls = 2;

    /// <summary>Score and clock, or a level's counters.</summary>
    public const int Score = 3;
    public const int Hint = 4;

    /// <summary>The line-ups, the goal banner, a level's success and failure.</summary>
    public const int Banner = 5;

    /// <summary>Results and pause.</summary>
    public const int Result = 6;
    public const int FailureMessage = 7;
    public const int Wipe = 8;
    public const int Message = 9;
    public const int Bubble = 20;

    // On the title screen.
    public const int SplashPrompt = 1;
    public const int SplashLoading = 2;

    // Anywhere.
    public const int LoadingScreen = 25;

    /// <summary>A popup that belongs to one screen.</summary>
    public const int ScreenPopup = 45;
    public const int Popup = 50;
    public const int NotEnoughMoney = 52;
    public const int Keyboard = 60;
    public const int ScreenLoading = 80;
    public const int SceneLoading = 90;
    public const int Achievement = 100;
}
