namespace Strikora.Menu;

// What the player has reached in each mode, and with which team.
partial class MainMenu
{
    CareerProgress? _careerProgress;
    DailyChallengeProgress? _dailyChallengeProgress;
    CopaProgress? _copaProgress;
    LoCProgress? _locProgress;
    EuroProgress? _euroProgress;
    SeasonProgress? _seasonProgress;
    SeasonSchedule? _seasonSchedule;
    TournamentProgress? _tournamentProgress;

    static readonly Dictionary<GameModeType, string> teamKeys = new()
    {
        [GameModeType.Career_Basics] = Core.SelectedCareerTeamIDKey,
        [GameModeType.Copa] = Core.SelectedCopaTeamIDKey,
        [GameModeType.LOC] = Core.SelectedLoCTeamIDKey,
        [GameModeType.Euro] = Core.SelectedEuroTeamIDKey,
        [GameModeType.Season] = Core.SelectedSeasonTeamIDKey,
        [GameModeType.Tournament] = Core.SelectedTournamentTeamIDKey,
    };

    const string KitSuffix = "Kit";
    static readonly int KitKinds = Enum.GetValues<KitType>().Length;

    readonly Dictionary<GameModeType, int> _chosenTeams = [];

    public int SelectedCareerTeamID => TeamOf(GameModeType.Career_Basics);
    public int SelectedCopaTeamID => TeamOf(GameModeType.Copa);
    public int SelectedLoCTeamID => TeamOf(GameModeType.LOC);
    public int SelectedEuroTeamID => TeamOf(GameModeType.Euro);
    public int SelectedSeasonTeamID => TeamOf(GameModeType.Season);
    public int SelectedTournamentTeamID => TeamOf(GameModeType.Tournament);

    /// <summary>0 for modes without one, and while none is chosen.</summary>
    public int TeamOf(GameModeType type) => _chosenTeams.GetValueOrDefault(type);

    public SeasonProgress? GetSeasonProgress() => _seasonProgress;

    public SeasonSchedule? GetSeasonSchedule() => _seasonSchedule;

    public TournamentProgress? GetTournamentProgress() => _tournamentProgress;

    /// <summary>None for modes without one, and when it is of another kind.</summary>
    public T? GetGameModeProgress<T>(GameModeType type)
        where T : IGameModeProgress =>
        type switch
        {
            GameModeType.Career_Basics => _careerProgress as T,
            GameModeType.DailyChallenges => _dailyChallengeProgress as T,
            GameModeType.Copa => _copaProgress as T,
            GameModeType.LOC => _locProgress as T,
            GameModeType.Euro => _euroProgress as T,
            _ => null,
        };

    /// <summary>A team id that fails its integrity check counts as not chosen, as does that of an outdated competition.</summary>
    void ReadChosenTeams()
    {
        static int Checked(string key) => GameData.GetInt(key, out int value) ? value : 0;
        foreach (var (mode, key) in teamKeys)
        {
            bool isOutdated =
                (mode == GameModeType.Season && Checked(Core.SeasonVersionKey) == 0)
                || (mode == GameModeType.Tournament && Checked(Core.TournamentVersionKey) == 0);
            _chosenTeams[mode] = isOutdated ? 0 : Checked(key);
        }
    }

    /// <summary>Loads or creates a mode's progress. Its screen fetches it when it arrives.</summary>
    public void SetupWrappedMode(GameModeType type)
    {
        switch (type)
        {
            case GameModeType.Career_Basics when _careerProgress == null:
                SetupCareerBasics();
                break;
            case GameModeType.DailyChallenges when _dailyChallengeProgress == null:
                SetupDailyChallenges();
                break;
            case GameModeType.Copa when _copaProgress == null:
                SetupCopaMode();
                break;
            case GameModeType.LOC when _locProgress == null:
                SetupLoCMode();
                break;
            case GameModeType.Euro when _euroProgress == null:
                SetupEuroMode();
                break;
            case GameModeType.Season when SelectedSeasonTeamID > 0:
                SetupSeasonMode();
                break;
            case GameModeType.Tournament when SelectedTournamentTeamID > 0:
                SetupTournamentMode();
                break;
        }
    }

    void SetupCareerBasics()
    {
        var career = _careerProgress = new();
        if (!GameData.GetInt(Core.CareerVersionKey, out int version) || version == 0)
        {
            if (career.LoadOldProgress(true))
            {
                career.UpdateVersion();
                career.SaveProgress();
            }
            GameData.SetInt(Core.CareerVersionKey, career.CurrentVersion);
        }
        if (career.LoadProgress(false))
        {
            return;
        }
        career.Create();
        career.SaveProgress();
    }

    void SetupDailyChallenges()
    {
        _dailyChallengeProgress = new();
        LoadOrCreate(_dailyChallengeProgress, () => _dailyChallengeProgress.Create(), ModesUI.UnlockDailyChallengesKey);
    }

    void SetupCopaMode()
    {
        _copaProgress = new();
        LoadOrCreate(_copaProgress, _copaProgress.Create, ModesUI.UnlockCopaKey);
    }

    void SetupLoCMode()
    {
        _locProgress = new();
        LoadOrCreate(_locProgress, _locProgress.Create, ModesUI.UnlockLoCKey);
    }

    void SetupEuroMode()
    {
        _euroProgress = new();
        LoadOrCreate(_euroProgress, _euroProgress.Create, ModesUI.UnlockEuroKey);
    }

    void LoadOrCreate(IGameModeProgress progress, Action create, string unlockKey)
    {
        if (progress.LoadProgress(false))
        {
            return;
        }
        AnnounceUnlock(unlockKey);
        create();
        progress.SaveProgress();
    }

    /// <summary>Asks for the unlock animation of a mode whose save is created after the basics were won.</summary>
    void AnnounceUnlock(string key)
    {
        if (_careerProgress is { LastTrophyIsClaimed: true })
        {
            Preferences.SetInt(key, 1);
        }
    }

    void SetupSeasonMode()
    {
        bool hasTable = (_seasonProgress ??= new()).LoadProgress();
        if (hasTable && (_seasonSchedule ??= new()).LoadGames())
        {
            return;
        }
        if (!hasTable)
        {
            AnnounceUnlock(ModesUI.UnlockSeasonKey);
        }
        _seasonProgress = null;
        StoreTeam(GameModeType.Season, 0);
    }

    void SetupTournamentMode()
    {
        if ((_tournamentProgress ??= new()).LoadProgress())
        {
            return;
        }
        AnnounceUnlock(ModesUI.UnlockTournamentKey);
        _tournamentProgress = null;
        StoreTeam(GameModeType.Tournament, 0);
    }

    // ---- the kit that a mode's team wears

    public void GetCurrentModeKit(GameModeType type, out int teamId, out KitType kitType, out int kitId)
    {
        teamId = TeamOf(type);
        kitType = KitType.Home;
        kitId = 0;
        if (ProgressWithKit(type) is { } progress)
        {
            progress.GetCurrentKit(out kitType, out kitId);
        }
        else if (teamKeys.TryGetValue(type, out string? key) && GameData.GetInt(key + KitSuffix, out int kit))
        {
            (kitId, int kind) = Math.DivRem(kit, KitKinds);
            kitType = (KitType)kind;
        }
    }

    /// <summary>
    /// The challenges are played in the career's kit. The saves of season and tournament hold none: it stands beside their
    /// team.
    /// </summary>
    IGameModeProgress? ProgressWithKit(GameModeType type) =>
        type switch
        {
            GameModeType.DailyChallenges => _careerProgress,
            GameModeType.Season or GameModeType.Tournament => null,
            _ => GetGameModeProgress<IGameModeProgress>(type),
        };

    public void ChooseKitWindowClicked(GameModeType type)
    {
        GetCurrentModeKit(type, out int team, out var kitType, out int kitId);
        if (team > 0)
        {
            chooseKitWindow.Show(type, team, kitType, kitId);
        }
    }

    /// <summary>A kit of the shop that the player only looked at has no number: his team stays in its own.</summary>
    public void ChooseKitWindowSetKit(GameModeType type, KitType kitType, int kitId)
    {
        kitType = kitType == KitType.Alternative && kitId == 0 ? KitType.Home : kitType;
        if (ProgressWithKit(type) is { } progress)
        {
            progress.SetCurrentKit(kitType, kitId);
        }
        else if (teamKeys.TryGetValue(type, out string? key))
        {
            GameData.SetInt(key + KitSuffix, kitId * KitKinds + (int)kitType);
            GameData.ApplyChanges();
        }
    }
}
