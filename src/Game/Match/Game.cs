namespace Strikora.Match;

/// <summary>The match: who plays, what phase it is in, and what the players, the ball and the controls ask of it.</summary>
public partial class Game : Component, IMatchView
{
    static Game? instance;
    /// <summary>None outside a match.</summary>
    public static Game? Instance => instance.Alive();

    public GameSettings? gameSettings;
    public float baseSpeed = 1, baseAnimSpeed = 1;
    public Team? teamA, teamB;
    public TackleLine? tackleLine;
    public PenaltyArrow? penaltyArrow;
    /// <summary>For whoever inspects the computer's players.</summary>
    public bool pauseOnAIUpdate;

    public static event Action<BallOwner>? PlayerSwitched;

    public GameState State => throw new NotImplementedException();
    /// <summary>The ball is in play.</summary>
    public bool IsPlaying => throw new NotImplementedException();
    public bool IsPaused => throw new NotImplementedException();
    /// <summary>From the first kick-off to the final whistle.</summary>
    public bool GameIsRunning => throw new NotImplementedException();
    public bool LockedByKickoff => throw new NotImplementedException();
    public bool IsThrowIn => throw new NotImplementedException();
    public bool IsKickIn { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool IsPenaltyShootout => throw new NotImplementedException();
    public bool CanShootPenalty => throw new NotImplementedException();
    public bool CanShootCorner => throw new NotImplementedException();
    public bool CanShootFreeKick => throw new NotImplementedException();
    /// <summary>The ball passes lines and goals without notice: somebody is to put it back into play.</summary>
    public bool BallIsLocked => throw new NotImplementedException();

    public GameSettings? GameSettings => gameSettings;
    public float BaseSpeed => baseSpeed;
    public float BaseAnimSpeed => baseAnimSpeed;
    public bool PauseOnAIUpdate => pauseOnAIUpdate;
    public TackleLine? TackleLine => tackleLine;
    public PenaltyArrow? PenaltyArrow => penaltyArrow;
    public GameTime? UIGameTime => throw new NotImplementedException();
    public RegionFactory? RegionFactory { get; private set; }
    public void SetupHrisko(RegionFactory f) => RegionFactory = f;
    public void SetupStadion(Stadium s) => throw new NotImplementedException();

    int IMatchView.FrameCount => (int)Time.Frame;
    IBallView IMatchView.Ball => Ball.Instance!;

    // ---- teams and players

    public Team? HomeTeam => throw new NotImplementedException();
    public Team? AwayTeam => throw new NotImplementedException();
    public Team? OtherTeam(Team team) => team == teamA ? teamB : team == teamB ? teamA : null;
    public void SetupPlayer(BallOwner parent, int teamId, TeamPlayerDefinition playerDef) => throw new NotImplementedException();
    public void CreatingPlayersFinished(Team t) => throw new NotImplementedException();
    public BallOwner? ControlledPlayer => throw new NotImplementedException();
    public void SwitchControlledPlayer(BallOwner o, bool ignoreTimer, bool force) => throw new NotImplementedException();

    // ---- set pieces

    /// <summary>The aim arrow: yaw, elevation, in degrees.</summary>
    public Vector2 ShootingAngle => throw new NotImplementedException();
    public void UpdateShootingArrow(float x, float y) => throw new NotImplementedException();
    public FieldSide StandardSide => throw new NotImplementedException();
    public StadiumCornerSide CornerSide => throw new NotImplementedException();
    public bool IsStandardTaker(SoccerPlayer player) => throw new NotImplementedException();
    public void PenaltyShotStart(bool attacking) => throw new NotImplementedException();
    public void CornerKickStart() => throw new NotImplementedException();
    public void FreeKickStart() => throw new NotImplementedException();
    public void ThrowStart() => throw new NotImplementedException();
    public void BrankarKickinFinish() => throw new NotImplementedException();
    public void SetGoalKeeperHasBall() => throw new NotImplementedException();

    // ---- what the ball reports

    public void Goal(Team scorerTeam, bool ownGoal) => throw new NotImplementedException();
    public void BehindGoal(BehindGoal spot, BallOwner? previousOwner) => throw new NotImplementedException();
    /// <summary>Over a touch line.</summary>
    public void Aut(bool debug) => throw new NotImplementedException();
    public void BallStopped() => throw new NotImplementedException();

    // ---- what counts for achievements and quests

    public void StatUpdated(TeamSide side, GameStatType type, bool complete) => throw new NotImplementedException();
    public void StatUpdatedF(GameStatType type, float value) => throw new NotImplementedException();

    protected void RaisePlayerSwitched(BallOwner player) => PlayerSwitched?.Invoke(player);
}
