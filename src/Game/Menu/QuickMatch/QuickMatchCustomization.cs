using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>Stadium, weather, length and special mode of the next match.</summary>
public sealed class QuickMatchCustomization : Component
{
    // What the arrows step through.
    public const int LocationRow = 0;
    public const int WeatherRow = 1;
    public const int LengthRow = 2;
    public const int ModeRow = 3;

    static readonly string[] gameTimes = ["2", "4", "6", "8", "10"];

    public required Label locationText;
    public required Label weatherText;
    public required Label matchLengthText;
    public required Label gameModeText;
    public required Label gameModeDescText;
    public required Image gameModeImg;
    public required Image gameModeLockImg;

    /// <summary>Says how a locked mode is won.</summary>
    public required Element gameModeUnlockObj;
    public required Pressable gameModeArrowLeft;
    public required Pressable gameModeArrowRight;
    public required PlayButton playButton;

    /// <summary>Leads to the daily challenges, where modes are won.</summary>
    public required Button dcButton;
    public Sprite classicGameModeSprite = "ball";

    MainMenu? _mainMenu;
    QuickMatchNew? _parent;
    GameInfo _gameInfo = null!;
    int _currentLocationID = 2;
    int _currentWeatherID;
    int _currentMatchLengthID;
    int _currentGameModeID;
    SpecialMode _currentGameMode;

    public bool IsModeUnlocked { get; private set; } = true;

    protected override void OnEnabled() => Loc.LanguageChanged += UpdateStates;

    protected override void OnDisabled() => Loc.LanguageChanged -= UpdateStates;

    public void Init(QuickMatchNew parent, MainMenu? mainMenu)
    {
        _parent = parent;
        _mainMenu = mainMenu;
        _gameInfo = GameInfo.Instance;
        dcButton.Clicked += () =>
            mainMenu?.GameModeClicked(mainMenu.PositionOf(GameModeType.DailyChallenges), audio: true);
        if (_gameInfo.GameType == GameType.Unknown)
        {
            SetDefault(false);
            return;
        }
        // A level has no stadium to choose.
        if (_gameInfo.StadiumID > 0)
        {
            _currentLocationID = _gameInfo.StadiumID;
        }
        _currentWeatherID = _gameInfo.WeatherID;
        _currentMatchLengthID = Math.Clamp(_gameInfo.MatchLength - 1, 0, gameTimes.Length - 1);
        SetMode(_gameInfo.SpecialMode);
        UpdateStates();
    }

    void SetMode(SpecialMode mode)
    {
        _currentGameMode = mode;
        _currentGameModeID =
            mode == SpecialMode.None ? 0 : Database.DailyChallenges.GetSpecialModeByType(mode)?.Id ?? 0;
    }

    /// <param name="arrowsOnly">The settings stay; only the mode can be changed again.</param>
    public void SetDefault(bool arrowsOnly)
    {
        ShowModeArrows(true);
        if (arrowsOnly)
        {
            return;
        }
        _currentLocationID = 2;
        _currentWeatherID = 0;
        _currentMatchLengthID = 0;
        _currentGameModeID = 0;
        _currentGameMode = SpecialMode.None;
        UpdateStates();
    }

    void ShowModeArrows(bool on)
    {
        gameModeArrowLeft.Shown = on;
        gameModeArrowRight.Shown = on;
    }

    /// <summary>The match's own mode: it can't be changed.</summary>
    public void LockGameMode(SpecialMode specialMode)
    {
        SetMode(specialMode);
        ShowModeArrows(false);
        UpdateGameMode();
    }

    public void SetLocationByID(int stadiumID)
    {
        _currentLocationID = stadiumID;
        UpdateLocation();
    }

    public void UpdateStates()
    {
        if (_gameInfo == null)
        {
            return;
        }
        UpdateLocation();
        UpdateWeather();
        UpdateMatchLength();
        UpdateGameMode();
    }

    void UpdateLocation()
    {
        string[] cities = _gameInfo.GameType switch
        {
            GameType.Euro => ["city_rome", "city_london"],
            GameType.Copa => ["city_buenos_aires", "city_medellin"],
            _ => ["city_rio_de_janeiro", "city_london"],
        };
        if (cities.ElementAtOrDefault(_currentLocationID - 1) is { } city)
        {
            locationText.Text = Loc.Get(city);
        }
    }

    void UpdateWeather() =>
        weatherText.Text = Loc.Get(_currentWeatherID == 0 ? "button_random" : $"weather_{_currentWeatherID}");

    void UpdateMatchLength() =>
        matchLengthText.Text = $"{gameTimes[_currentMatchLengthID]} {Loc.Get("settings_minutes")}";

    void UpdateGameMode()
    {
        var mode = Database.DailyChallenges.GetSpecialModeById(_currentGameModeID);
        bool isClassic = _currentGameModeID == 0;
        _currentGameMode = isClassic ? SpecialMode.None : mode?.ModeType ?? SpecialMode.None;
        var career = _mainMenu?.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics);
        bool isOpen = isClassic || (mode != null && (career?.IsSpecialModeOpen(mode.ModeType) ?? true));

        gameModeImg.Sprite =
            isClassic ? classicGameModeSprite
            : mode?.Icon is { Length: > 0 } icon ? new Sprite(icon)
            : null;
        gameModeText.Text = isClassic ? Loc.Get("gamemode_classic") : mode?.LocalizedTitle ?? "";
        gameModeDescText.Text = isClassic ? Loc.Get("gamemode_classic_desc") : mode?.LocalizedLongDescription ?? "";
        gameModeImg.Alpha = isOpen ? 1 : .5f;
        gameModeLockImg.Shown = !isOpen;
        gameModeDescText.Shown = isOpen;
        gameModeUnlockObj.Shown = !isOpen && mode != null;
        IsModeUnlocked = isOpen;
        _parent?.CheckPlay();
    }

    public void LeftArrowClick(int type) => Step(type, -1);

    public void RightArrowClick(int type) => Step(type, 1);

    void Step(int type, int by)
    {
        static int Around(int value, int by, int count) => (value + by + count) % count;
        switch (type)
        {
            case LocationRow:
                _currentLocationID = 1 + Around(_currentLocationID - 1, by, Core.CustomizationLocations);
                UpdateLocation();
                break;
            case WeatherRow:
                _currentWeatherID = Around(_currentWeatherID, by, Core.CustomizationWeathers);
                UpdateWeather();
                break;
            case LengthRow:
                _currentMatchLengthID = Around(_currentMatchLengthID, by, Core.CustomizationMatchLengths);
                UpdateMatchLength();
                _mainMenu?.AchievementUpdate(Core.AchievementGeneralModifyMatchLengthId, true);
                break;
            case ModeRow:
                _currentGameModeID = Around(_currentGameModeID, by, Core.CustomizationGameModes);
                UpdateGameMode();
                break;
        }
        AudioManager.Click();
    }

    public void SetPlayButton(int playCost) => playButton.Cost = playCost;

    public void SetPlayButtonState(bool active) => playButton.Enabled = active;

    public void SetGameCustomization() =>
        _gameInfo.SetGameParams(_currentLocationID, _currentWeatherID, _currentMatchLengthID + 1, _currentGameMode);
}
