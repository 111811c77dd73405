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
        MatchScene.Build(scene);
        var match = scene.Find<Game>()!;
        match.bgCanvas.Shown = false;
        match.horneUi.Shown = false;
        match.uiGameTime.Enabled = false;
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
        match.KickOff.RestartInTheMiddle(match.teamA);
        IsOn = true;
    }

    void Create(Team team, TeamSide side, FieldSide half, int id, KitType kit) =>
        match.Teams.CreateTeam(
            team,
            side,
            half,
            match.selectedFormation,
            Database.Teams.GetTeamById(id)!,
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
        var scorers = why == "goal" ? match.Goals.LastScorers : null;
        Stopped?.Invoke(why, scorers);
        kicksNext = match.OtherTeam(scorers ?? kicksNext ?? match.teamA);
        match.KickOff.RestartInTheMiddle(kicksNext);
    }
}
