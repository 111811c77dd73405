namespace Strikora.Menu;

/// <summary>
/// Leads the player through the menu: exactly one context shows at a time, the modes' screens come when they are asked
/// for, and after a match he is back where he was.
/// </summary>
public sealed partial class MainMenu : MenuWindow, IConfirmWindowClient
{
    public const int SeasonMaxTeams = 10;
    public const int TournamentMaxTeams = 16;

    static MainMenu? _instance;

    // The screens.
    public TopLeftMenu? topLeftMenu;
    public MainMenuButtonsWindow? mainButtonsWindow;
    public MenuWindow? settingsWindow;
    public MenuWindow? helpWindow;
    public MenuWindow? gamemodesWindow;
    public TeamSelection? selectTeamWindow;
    public MenuWindow? shopWindow;
    public MenuWindow? achievementsWindow;
    public MenuWindow? teamCustomizationWindow;
    public MenuWindow? dailyQuestsWindow;
    public GameModeWrapper?[] gameModes = [];
    public ChooseKitWindow? chooseKitWindow;

    // What lies above them.
    public ConfirmWindow? confirmWindow;
    public required HelpWindow helpPopupWindow;
    public required NotEnoughMoney notEnoughMoneyWindow;
    public required LoadingAnimBase loadingAnim;
    public required LoadingAnimBase gameModeLoadingAnim;

    public required PlayerNameRender playerNameRender;
    public AudioMusic? bgMusic;
    public required AssetReference<TeamLogoDatabase> teamLogoDatabaseRef;

    MenuContext _currentContext;
    GameModeType _currentGameMode;
    readonly Stack<MenuContext> _contextStack = new(2);
    GameInfo _gameInfo = null!;
    AudioManager? _audio;
    Leveling? _leveling;
    bool _startDone;

    /// <summary>Whether all pictures are there that the screens can't do without.</summary>
    public Func<bool> isFurnished = () => true;

    /// <summary>Where a return from the shop leads, and which layer a mode's screen reopens.</summary>
    public PreviousContext PreviousSelectedContext;

    public static MainMenu? Instance => _instance.Alive();

    /// <summary>The menu's one lock: screens hold it during their own animations and loads.</summary>
    public bool BlockButtons { get; set; }

    /// <summary>It has loaded what it needs and has opened its first screen.</summary>
    public bool HasStarted => _startDone;

    public MenuContext CurrentContext => _currentContext;
    public GameModeType CurrentGameMode => _currentGameMode;
    public ConfirmWindow? ConfirmWindow => confirmWindow;
    public HelpWindow? HelpPopupWindow => helpPopupWindow;
    public PlayerNameRender? PlayerNameRender => playerNameRender;
    public LoadingAnimBase? GameModeLoadingAnim => gameModeLoadingAnim;
}
