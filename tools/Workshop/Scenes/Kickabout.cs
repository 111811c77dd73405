namespace Strikora.Workshop;

/// <summary>Two teams of the computer's on a pitch, without a match around them: after every stoppage somebody kicks off.</summary>
public sealed class Kickabout : Component
{
    public Game match = null!;

    /// <summary>Play was stopped, by a goal of that team's or another way.</summary>
    public event Action<string, Team?>? Stopped;

    /// <summary>Both teams stand on the pitch; nothing has happened yet.</summary>
    public event Action? Ready;

    public bool IsOn { get; private set; }
    Team? kicksNext;

    [DevelopmentScene("kickabout")]
    static void Build(Scene scene)
    {
        StadiumLayout.Build(0);
        BallTemplate.Template.Create();
        new SceneObject("Statistics").Add<GameStats>();
        var thinking = new SceneObject("Thinking").Add<AI>(ComputerPlay.Set);
        var rules = new SceneObject("Rules").Add<GameSettings>(ComputerPlay.Set);
        Team Side(string name)
        {
            var side = new SceneObject(name);
            side.Add<TeamAI>();
            return side.Add<Team>();
        }
        Team home = Side("Home");
        Team away = Side("Away");
        var match = new SceneObject("Match").Add(
            new Game
            {
                teamA = home,
                teamB = away,
                ai = thinking,
                gameSettings = rules,
                playerTemplate = PlayerTemplates.FieldPlayer,
                brankarTemplate = PlayerTemplates.Goalkeeper,
                selectedFormation = Definitions.Require<FormationSO>("formations/4-4-2"),

                // Only the football: no controls, camera or overlay.
                playerSelector = null,
                enemyPlayerSelector = null,
                penaltyArrow = null,
                cameraFollow = null,
                uiGameResultWindow = null,
                pauseMenu = null,
                uiGameScore = null,
                uiGameTime = null,
                fieldOverlay = null,
                tapToPlayUi = null,
                tapToContinueUi = null,
                horneUi = null,
                goalScorerUi = null,
                transitionScreen = null,
                tackleLine = null,
                playerNames = null,
                powerBooster = null,
                pratciseBubbleFocus = null,
                trophyHolder = null,
                ovladanieTemplate = null,
                dummyBrankarTemplate = null,
                brankarShadowTemplate = null,
                pratciseBubbleTemplate = null,
                achievementsPopup = null,
                finalKonfetti = [],
                playerNameRender = new SceneObject("Shirt names").Add<PlayerNameRender>(),
            }
        );
        home.game = away.game = match;
        new SceneObject("Kickabout").Add(new Kickabout { match = match });
    }

    protected override void OnStart() => Run(Begin());

    IEnumerator<Wait> Begin()
    {
        while (match.RegionFactory == null)
        {
            yield return Wait.Frame;
        }
        Create(match.teamA, TeamSide.Home, FieldSide.Left, GameInfo.Instance.HomeTeamId, KitType.Home);
        Create(match.teamB, TeamSide.Away, FieldSide.Right, GameInfo.Instance.AwayTeamId, KitType.Away);
        while (match.teamA.IsCreatingPlayers || match.teamB.IsCreatingPlayers)
        {
            yield return Wait.Frame;
        }
        Ball.Instance!.OwnerChanged += match.OnBallOwnerChanged;
        Ready?.Invoke();
        match.RestartInTheMiddle(match.teamA);
        IsOn = true;
    }

    void Create(Team team, TeamSide side, FieldSide half, int id, KitType kit) =>
        match.CreateTeam(
            team,
            side,
            half,
            match.selectedFormation,
            Database.Teams.GetTeamById(id),
            Vector3.Zero,
            null,
            kit,
            0,
            0
        );

    /// <summary>After the ball has told the match what happened to it.</summary>
    protected override void OnLateUpdate()
    {
        if (!IsOn || match.Stoppage is not { } why)
        {
            return;
        }
        var scorers = why == "goal" ? match.LastScorers : null;
        Stopped?.Invoke(why, scorers);
        kicksNext = match.OtherTeam(scorers ?? kicksNext ?? match.teamA);
        match.RestartInTheMiddle(kicksNext!);
    }
}
