using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Match;

// How a match comes up: from the settings record to two teams on the pitch.
partial class Game
{
    const string LastStadium = "lastStadiumScene";

    int _teamsCreating;
    int _logoLoadingCount;
    readonly MatchStats _matchStats = new();
    AchievementPopup _achievPopup = null!;

    static GameInfo Info => GameInfo.Instance;

    protected override void OnWake()
    {
        brankaL.Alive()?.SetActive(true);
        brankaR.Alive()?.SetActive(true);
        if (Instance is not null)
        {
            return;
        }
        base.OnWake();
        bgEffect.Shown = true;
        bgEffect.Colour = ModeColour(Info.GameType) with { A = bgEffect.Colour.A };
        _isMainGameScene = Object.Scene.Number is Core.SceneMain or Core.SceneMainTest;
        _instance.Value = this;
        _isPlaying = false;
        _gameIsRunning = false;
        _isWaitingForTap = true;
        _ball = Ball.Instance!;
        _stats = GameStats.Instance!;
    }

    static Colour ModeColour(GameType type) =>
        type switch
        {
            GameType.Tournament => Core.TournamentColor,
            GameType.Season => Core.SeasonColor,
            GameType.Pratcise => Core.PratciseColor,
            _ => Core.QuickMatchColor,
        };

    protected override void OnStart() => Run(LeaveIfFails(Run(SetUp())));

    /// <summary>A match that can't be set up must not keep the player at its loading screen.</summary>
    IEnumerator<Wait> LeaveIfFails(Routine setUp)
    {
        yield return Wait.ForEnd(setUp);
        if (setUp.Failed)
        {
            Run(LoadScene(finished: false, Core.SceneMainMenu));
        }
    }

    IEnumerator<Wait> SetUp()
    {
        Device.KeepsScreenOn = true;
        Input.MultiTouch = true;
        _isPaused = false;
        _audio = AudioManager.Instance!;
        _achievPopup = AchievementPopup.Require(achievementsPopup);
        _achievPopup.SetupProgress(_achievProgress);
        _gameState = startState;
        if (!_isMainGameScene)
        {
            yield return Wait.For(Run(SetupZaciatok(0)));
            PlaceAchievementPopup();
            yield break;
        }

        _gameState = GameState.MatchPreview;
        LoadCounting();
        teamACaptain = CaptainOf(Info.HomeTeamId);
        teamBCaptain = CaptainOf(Info.AwayTeamId);
        int speed = PrepareByGameType();

        yield return Wait.For(Run(SetupZaciatok(Info.StadiumID)));
        uiGameTime.Setup(speed);

        if (teamADef != null && teamBDef != null)
        {
            yield return Wait.For(Run(LoadFlags()));
            ShowTeams(teamADef, teamBDef);
        }

        teamA.SetIsPlayerControlled(Info.HomeTeamIsPc);
        teamB.SetIsPlayerControlled(Info.AwayTeamIsPc);
        _ball.Init();
        if (Info.SpecialMode == SpecialMode.FastPlayers)
        {
            baseAnimSpeed *= 2;
        }

        if (teamADef == null || teamBDef == null)
        {
            // Nobody to play: back to the menu instead of waiting for ever.
            QuitClicked(finished: false);
            yield break;
        }
        yield return Wait.For(Run(CreateTeams(teamADef, teamBDef)));

        PlaceTrophy();
        AfterCreateTeam(teamA);
        AfterCreateTeam(teamB);
        pauseMenu?.SetTeams(teamADef, teamBDef);
        pauseMenu?.Setup();
        _stadium.FieldEntryBanner?.SetActive(false);
        PenaltyArrow.Hide();
        pauseMenu?.Hide();
        uiGameResultWindow.Hide();
        tapToPlayUi.Shown = false;
        tapToContinueUi.Shown = false;
        ToggleGameUi(false);

        if (_isPratciseMatch)
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
            if (_isPratciseShootout)
            {
                PenaltyShootout();
            }
            else
            {
                SwitchState(GameState.Kickoff);
            }
        }
        else
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeMatchPreviewInit);
            Run(LoadMatchday());
        }
        Run(ShowPitch(LoadCrowd()));
        ChooseWeather();
        PlaceAchievementPopup();
    }

    /// <summary>The loading screen stays until there is something to see. The match itself doesn't wait.</summary>
    IEnumerator<Wait> ShowPitch(SceneLoad? crowd)
    {
        yield return Wait.For(Run(Loading(() => crowd is not { HasEnded: false })));
        if (Graphics.Ready)
        {
            // Only the next picture tells what the weather needs.
            yield return Wait.FrameEnd;
        }
        yield return Wait.For(Run(Loading(() => WorldPainter.ShowsAll)));
        bgEffect.Shown = false;
        bgCanvas.Shown = false;
    }

    static int CaptainOf(int teamId) => Database.Players.GetTeamCaptainId(teamId);

    void PlaceAchievementPopup()
    {
        _achievPopup.SetHeaderPosition(false);
        if (_achievPopup.IsShowing)
        {
            uiGameScore.SetAlpha(.3f, instant: true);
        }
    }

    // ---- teams

    IEnumerator<Wait> LoadFlags()
    {
        _logoLoadingCount = 0;
        foreach (var team in new[] { teamADef!, teamBDef! })
        {
            if (!team.GetOrLoadFlag(out _, _ => _logoLoadingCount--))
            {
                _logoLoadingCount++;
            }
            // The Copa's goal banner shows the alternate flag.
            if (Info.GameType == GameType.Copa && !team.GetOrLoadAltFlag(out _, _ => _logoLoadingCount--))
            {
                _logoLoadingCount++;
            }
        }
        yield return Wait.For(Run(Loading(() => _logoLoadingCount <= 0)));
    }

    void ShowTeams(TeamDefinition home, TeamDefinition away)
    {
        int homeScore = uiGameScore.HomeScore;
        int awayScore = uiGameScore.AwayScore;
        if (_secondHalfStart)
        {
            ShowBoards(away, awayScore, home, homeScore);
        }
        else
        {
            ShowBoards(home, homeScore, away, awayScore);
        }
        uiGameScore.SetHomeTeam(home);
        uiGameScore.SetAwayTeam(away);
        uiGameScore.SetAlpha(1, instant: true);
        uiGameResultWindow.SetTeams(home, away);
    }

    void ShowBoards(TeamDefinition left, int leftScore, TeamDefinition right, int rightScore)
    {
        fieldOverlay.SetHomeTeam(left.Flag, leftScore);
        fieldOverlay.SetAwayTeam(right.Flag, rightScore);
    }

    IEnumerator<Wait> CreateTeams(TeamDefinition home, TeamDefinition away)
    {
        _teamsCreating = 2;
        Info.KeepKitsApart(home, away);
        var homeKeeper = Database.Teams.GetRandomGoalieJersey(out int homeKit, -1, brankarGeneration);
        var awayKeeper = Database.Teams.GetRandomGoalieJersey(out _, homeKit, brankarGeneration);
        var homeLoad = homeKeeper.Load();
        var awayLoad = awayKeeper.Load();
        yield return Wait.For(Run(Loading(() => homeLoad.Done && awayLoad.Done)));
        var (left, right) = _secondHalfStart ? (FieldSide.Right, FieldSide.Left) : (FieldSide.Left, FieldSide.Right);
        CreateTeam(
            teamA,
            TeamSide.Home,
            left,
            selectedFormation,
            home,
            EntryOf(left),
            homeLoad.Result,
            Info.HomeTeamKitType,
            Info.HomeTeamKitId,
            teamACaptain
        );
        CreateTeam(
            teamB,
            TeamSide.Away,
            right,
            selectedFormation,
            away,
            EntryOf(right),
            awayLoad.Result,
            Info.AwayTeamKitType,
            Info.AwayTeamKitId,
            teamBCaptain
        );
        yield return Wait.For(Run(Loading(() => _teamsCreating == 0 || teamA.CreationFailed || teamB.CreationFailed)));
        if (_teamsCreating > 0)
        {
            throw new InvalidOperationException("A team could not be created.");
        }
    }

    Vector3 EntryOf(FieldSide side) => _stadium.StadiumEntryPosition(side)?.Position ?? Vector3.Zero;

    public void CreateTeam(
        Team? team,
        TeamSide side,
        FieldSide fieldSide,
        FormationSO? formation,
        TeamDefinition? teamDef,
        Vector3 entryPosition,
        Texture? goalkeeperJersey,
        KitType kitType,
        int kitId,
        int captainId
    )
    {
        if (team is null || teamDef == null)
        {
            return;
        }
        team.Setup(teamDef.ID, side, fieldSide);
        team.SetAI(ai);
        var keeper = Info.SpecialMode == SpecialMode.NoGoalies ? dummyBrankarTemplate : brankarTemplate;
        team.CreatePlayers(
            formation!,
            playerTemplate,
            keeper,
            RegionFactory!,
            teamDef,
            entryPosition,
            goalkeeperJersey,
            kitType,
            kitId,
            captainId
        );
    }

    public void AfterCreateTeam(Team team)
    {
        if (Info.SpecialMode == SpecialMode.NoGoalies || team.Brankar is not { } keeper)
        {
            return;
        }
        var shadow = brankarShadowTemplate.Create<FollowShadowGoalie>(Transform);
        shadow.Setup();
        shadow.SetGoalie(keeper);
        shadow.UpdatePosition();
    }

    /// <summary>A final shows what is to be won, any other match the ball.</summary>
    void PlaceTrophy()
    {
        trophyHolder.Object.SetActive(true);
        if (_stadium.TrophyHolderPosition is { } place)
        {
            trophyHolder.Transform.Position = place.Position;
        }
        var info = Info;
        bool final = info.GameType switch
        {
            GameType.Copa => info.Stage == 7,
            GameType.LoC or GameType.Euro => info.Stage == 6,
            GameType.Tournament => info.Round == 3,
            GameType.Season => info.Round == 9,
            _ => false,
        };
        if (final && Database.Trophies.GetTrophyByType(info.GameType) is { MatchModel: { } model } trophy)
        {
            trophyHolder.SetTrophy(TrophyModel.Create(model), trophy.TrophyHolderLocalPos);
        }
        else
        {
            trophyHolder.SetBall(_ball);
        }
    }

    void ChooseWeather()
    {
        Chance.Range(0, 3);
        int index = Info.WeatherID != 0 ? Info.WeatherID - 1 : Chance.Range(0, 3);
        Weather.SetWeather(Match.Weather.GetWeatherTypeByID(index), pratcise: false);
    }

    // ---- scenes that belong to a match

    IEnumerator<Wait> SetupZaciatok(int stadiumId)
    {
        yield return Wait.For(Run(StartStadium(stadiumId)));
        SetupOvladanie();
    }

    IEnumerator<Wait> StartStadium(int stadiumId)
    {
        if (Stadium.Instance is not null)
        {
            yield break;
        }
        int last = 0;
        int scene;
        if (stadiumId > 0)
        {
            scene = Database.Stadiums.GetLevelDataById(stadiumId)?.SceneId ?? Core.SceneStadionKingdom;
        }
        else
        {
            last = Preferences.GetInt(LastStadium);
            scene = last == 1 ? Core.SceneStadionDruhy : Core.SceneStadionKingdom;
        }
        var load = Scenes.LoadAdditive(scene);
        yield return Wait.For(Run(Loading(() => load.Done)));
        Preferences.SetInt(LastStadium, last == 1 ? 0 : 1);
    }

    IEnumerator<Wait> LoadMatchday()
    {
        var load = Scenes.LoadAdditive(Core.SceneMatchDay);
        while (!load.Done)
        {
            yield return Wait.Frame;
        }
        if (_gameState == GameState.MatchPreview)
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeMatchPreview);
        }
    }

    IEnumerator<Wait> UnloadMatchday()
    {
        uiMatchDayWindow = null;
        var unload = Scenes.Unload(Core.SceneMatchDay);
        while (!unload.Done)
        {
            yield return Wait.Frame;
        }
        var release = Scenes.ReleaseUnused();
        while (!release.Done)
        {
            yield return Wait.Frame;
        }
    }

    SceneLoad? LoadCrowd() => _stadium.CrowdSceneId > 0 ? Scenes.LoadAdditive(_stadium.CrowdSceneId) : null;

    public void SetupOvladanie()
    {
        ovladanie = ovladanieTemplate.Create<PlayerInputManager>();
        ovladanie.SetTeams(teamA, teamB);
    }

    /// <summary>Puts the ball down for a set piece, whoever had it.</summary>
    public void SetupBallForSpecialMode(Vector3 pos)
    {
        if (_ball.IsMoving)
        {
            _ball.Stop();
        }
        if (_ball.Owner is { } owner)
        {
            owner.GiveBall(null);
        }
        else
        {
            _ball.Parent = null;
        }
        _ball.SetPosition(pos, useDefaultY: false);
    }

    // ---- callbacks from loaded objects

    public override void SetupStadion(Stadium s)
    {
        _stadium = s;
        if (s.Field is { } field)
        {
            CameraFollow.SetupClampByField(field.CameraClampMin, field.CameraClampMax);
        }
        foreach (var team in BothTeams)
        {
            team.SetBranka(s.Branka(team.FieldSide));
        }
    }

    public void SetupHrisko(RegionFactory f) => RegionFactory = f;

    public override void AssignCrowd(BaseCrowd c)
    {
        _c = c;
        c.Enabled = true;
    }

    public override void SetupCrowd()
    {
        if (_c.Alive() is not { } crowd)
        {
            return;
        }
        crowd.Show();
        if (_isPratciseShootout)
        {
            return;
        }
        if (teamADef != null && teamBDef != null)
        {
            crowd.SetupParticles(teamADef.FlagColor, teamBDef.FlagColor);
        }
        // Open play stops them. A crowd that has loaded later than that must not start them again.
        if (_gameState is GameState.MatchPreview or GameState.Kickoff)
        {
            crowd.PlayParticles(smoke: true, konfety: true, flash: true);
        }
    }

    public void SetupPlayer(BallOwner parent, int teamId, TeamPlayerDefinition playerDef)
    {
        _matchStats.AddPlayer(teamId, playerDef.PlayerId);
        PlayerNames.RegisterPlayer(playerDef);
    }

    public void CreatingPlayersFinished(Team t) => _teamsCreating = Math.Max(0, _teamsCreating - 1);

    public void SetupMatchDay(MatchDay md)
    {
        teamADef = Database.Teams.GetTeamById(Info.HomeTeamId);
        teamBDef = Database.Teams.GetTeamById(Info.AwayTeamId);
        if (teamADef == null || teamBDef == null)
        {
            return;
        }
        if (teamACaptain == 0 || teamBCaptain == 0)
        {
            teamACaptain = CaptainOf(Info.HomeTeamId);
            teamBCaptain = CaptainOf(Info.AwayTeamId);
        }
        md.SetTeams(teamADef, teamBDef, teamACaptain, teamBCaptain);
        uiMatchDayWindow = md;
        md.Init();
        Run(WaitAndVybeh(.5f));
        Run(ShowMatchDay(3.2f));
    }

    public IEnumerator<Wait> WaitAndVybeh(float seconds)
    {
        yield return Wait.Seconds(seconds);
        if (_gameState != GameState.MatchPreview)
        {
            yield break;
        }
        foreach (var team in BothTeams)
        {
            if (_stadium.FieldEntryPosition(team.FieldSide) is { } entry)
            {
                team.Vybeh(entry.Position);
            }
        }
    }

    IEnumerator<Wait> ShowMatchDay(float seconds)
    {
        yield return Wait.Seconds(seconds);
        uiMatchDayWindow.Alive()?.ShowWindow();
    }
}
