namespace Strikora.Workshop;

/// <summary>
/// Two computer teams on a pitch, without the rest of a match. After every stoppage, play goes on with a kick-off.
/// </summary>
public sealed class Kickabout : Component
{
    public Game match = null!;

    /// <summary>Raised when play stops, with the reason and, after a goal, the team that scored.</summary>
    public event Action<string, Team?>? PlayStopped;

    /// <summary>Raised when both teams stand on the pitch, before the first kick-off.</summary>
    public event Action? TeamsReady;

    public bool HasStarted { get; private set; }
    Team? nextKickOffTeam;

    [DevelopmentScene("kickabout")]
    static IEnumerator<Wait> Build(Scene scene)
    {
        var stadium = StadiumScene.BuildBowl(scene);
        while (stadium.MoveNext())
        {
            yield return stadium.Current;
        }
        MatchScene.Build(scene);
        var match = scene.Find<Game>()!;
        match.bgCanvas.Shown = false;
        match.horneUi.Shown = false;
        match.uiGameTime.Enabled = false;
        match.trophyHolder.Object.SetActive(false);
        new SceneObject("Kickabout").Add(new Kickabout { match = match });
    }

    protected override void OnStart() => Run(StartPlay());

    IEnumerator<Wait> StartPlay()
    {
        while (match.RegionFactory == null)
        {
            yield return Wait.NextFrame;
        }
        Create(match.teamA, TeamSide.Home, FieldSide.Left, GameInfo.Instance.HomeTeamId, KitType.Home);
        Create(match.teamB, TeamSide.Away, FieldSide.Right, GameInfo.Instance.AwayTeamId, KitType.Away);
        while (match.teamA.IsCreatingPlayers || match.teamB.IsCreatingPlayers)
        {
            yield return Wait.NextFrame;
        }
        Ball.Instance!.OwnerChanged += match.OnBallOwnerChanged;
        TeamsReady?.Invoke();
        match.KickOff.RestartWithKickOff(match.teamA);
        HasStarted = true;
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

    /// <summary>
    /// Restarts play after a stoppage. This happens late in the frame, after the ball has reported goals and outs to the
    /// match.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (!HasStarted || match.StoppageReason is not { } reason)
        {
            return;
        }
        var scorers = reason == "goal" ? match.Goals.LastScoringTeam : null;
        PlayStopped?.Invoke(reason, scorers);
        nextKickOffTeam = match.OtherTeam(scorers ?? nextKickOffTeam ?? match.teamA);
        match.KickOff.RestartWithKickOff(nextKickOffTeam);
    }
}
