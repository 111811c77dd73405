namespace Strikora.Menu;

// Opening the screens of modes that are already loaded.
partial class MainMenu
{
    static readonly Dictionary<GameModeType, (int Enter, int AllStars)> cupAchievements = new()
    {
        [GameModeType.Copa] = (Core.AchievementCopaEnterId, Core.AchievementCopaMaxStarsId),
        [GameModeType.LOC] = (Core.AchievementChampionsEnterId, Core.AchievementChampionsMaxStarsId),
        [GameModeType.Euro] = (Core.AchievementEuroEnterId, Core.AchievementEuroMaxStarsId),
    };

    static string TitleOf(GameModeType mode) =>
        mode switch
        {
            GameModeType.Career_Basics => "gamemode_basics",
            GameModeType.DailyChallenges => "gamemode_challenges",
            GameModeType.Copa => "gamemode_copa",
            GameModeType.LOC => "gamemode_loc",
            GameModeType.Euro => "gamemode_euro",
            GameModeType.Season => "menu_season",
            GameModeType.Tournament => "menu_tournament",
            GameModeType.QuickMatch => "menu_quickmatch",
            _ => "",
        };

    public void GameModeClicked(GameMode? screen, bool audio)
    {
        if (screen is QuickMatchNew)
        {
            QuickMatchClicked(audio);
        }
        if (screen is null or QuickMatchNew || BlockButtons)
        {
            return;
        }
        var mode = screen.Type;
        if (screen is CompetitionScreen)
        {
            CompetitionClicked(mode, level: false, audio);
            return;
        }
        EnterMode(mode);
        screen.Show();
        ShowHeader(mode == GameModeType.Debug ? "Levels Debug" : Loc.Get(TitleOf(mode)));
        screen.BlockAnimation = false;
        CountCupVisit(mode);
        if (audio)
        {
            AudioManager.PlayClick();
        }
    }

    void CountCupVisit(GameModeType mode)
    {
        if (Progress.ChosenTeamIdOf(mode) <= 0 || !cupAchievements.TryGetValue(mode, out var achievements))
        {
            return;
        }
        AchievementTracker.AchievementUpdate(achievements.Enter, save: true);
        if (Progress.GetGameModeProgress<CupProgress>(mode) is { } cup && cup.TotalStars == cup.MaxStars)
        {
            AchievementTracker.AchievementUpdate(achievements.AllStars, save: true);
        }
    }

    /// <summary>Opens the quick match: a single match between any two teams.</summary>
    public void QuickMatchClicked(bool audio)
    {
        if (BlockButtons || GetModeByType<QuickMatchNew>(GameModeType.QuickMatch) is not { } screen)
        {
            return;
        }
        EnterMode(GameModeType.QuickMatch);
        ShowHeader(Loc.Get(TitleOf(GameModeType.QuickMatch)));
        screen.SetupQuickMatch();
        screen.Show();
        Clicked(audio);
    }

    /// <summary>Goes back from a mode's map to the list of modes.</summary>
    public void GameModeBackClicked(bool audio) => CareerClicked(audio);

    /// <summary>The mode whose screen starts games of this type.</summary>
    public GameModeType ModeOf(GameType game) =>
        game switch
        {
            GameType.QuickMatch => GameModeType.QuickMatch,
            GameType.Season => GameModeType.Season,
            GameType.Tournament => GameModeType.Tournament,
            GameType.Pratcise => GameModeType.Career_Basics,
            GameType.DailyChallenge => _gameInfo.IsLevelsDebug ? GameModeType.Debug : GameModeType.DailyChallenges,
            GameType.Copa => GameModeType.Copa,
            GameType.LoC => GameModeType.LOC,
            GameType.Euro => GameModeType.Euro,
            _ => GameModeType.Unknown,
        };

    /// <summary>Reopens the screen of the game that was just played.</summary>
    public void OpenMode(GameType gameType) => OpenModeType(ModeOf(gameType));

    public void OpenModeType(GameModeType type)
    {
        if (type is GameModeType.DailyChallenges or GameModeType.Debug)
        {
            if (_gameInfo.IsLevelsDebug)
            {
                type = GameModeType.Debug;
            }
            _gameInfo.IsLevelsDebug = false;
        }
        if (GetBaseModeByType(type) is CompetitionScreen)
        {
            CompetitionClicked(type, level: !PreviousSelectedContext.isTeamSelection, audio: false);
            return;
        }
        bool wasChoosingTeam = PreviousSelectedContext.isTeamSelection;
        GameModeClicked(GetBaseModeByType(type), false);
        if (wasChoosingTeam && GetBaseModeByType(type) is MapScreen)
        {
            OpenTeamSelection(type);
        }
    }

    void InitModesUI() => (gamemodesWindow as ModesUI)?.Init();

    public void SetupGameModesUI() => (gamemodesWindow as ModesUI)?.Setup();
}
