namespace Strikora.Practice;

/// <summary>
/// The host of the practice scene: runs one level, as <see cref="Game"/> runs a match. Ball, goals, players and controls
/// ask it what they would ask a match.
/// </summary>
public class PratciseGame : GameBase
{
    static PratciseGame? instance;

    /// <summary>None outside the practice scene.</summary>
    public static PratciseGame? Instance => instance.Alive();

    public PenaltyArrow? shootingArrow;
    public TackleLine? tackleLine;
    public PowerBooster? powerBooster;
    BaseCrowd? crowd;

    public PratciseGameMode Mode { get; protected set; } = PratciseGameMode.Normal;

    /// <summary>The attempt is still running: a goalkeeper may catch the ball.</summary>
    public override bool CanAcceptBall => true;

    public override GameState SetPiece => Mode.ToGameState();

    /// <summary>The set piece may be taken now.</summary>
    public bool CanShoot { get; protected set; } = true;

    /// <summary>The corner flag of a corner level, or none.</summary>
    public (FieldSide Side, StadiumCornerSide SubSide)? CornerPlace { get; protected set; }
    BallOwner? controlled;
    public override BallOwner? ControlledPlayer => controlled;

    public PenaltyArrow? ShootingArrow => shootingArrow.Alive();
    public override TackleLine? TackleLine => tackleLine.Alive();
    public override PowerBooster? PowerBooster => powerBooster.Alive();

    /// <summary>The aim arrow's yaw and elevation.</summary>
    Vector2 angle;
    public override Vector2 ShootingAngle => angle;

    protected override void OnWake()
    {
        base.OnWake();
        instance = instance.Alive() ?? this;
    }

    public override void AssignCrowd(BaseCrowd c)
    {
        crowd = c;
        c.Enabled = true;
    }

    public override void SetupCrowd() => crowd.Alive()?.Show();

    public override void UpdateShootingArrow(float x, float y)
    {
        float turn = Time.Delta * Core.ShootingArrowMovementSpeed;
        var aim = ShootingAngle + new Vector2(x, y) * turn;
        if (ShootingArrow is { } arrow)
        {
            aim = new(arrow.ClampX(aim.X), arrow.ClampY(aim.Y));
            arrow.SetValues(aim.X, aim.Y);
        }
        angle = aim;
    }

    public override void SwitchControlledPlayer(BallOwner o, bool ignoreTimer, bool force)
    {
        if (o.ParentTeam is not { IsPlayerControlled: true } || (o == ControlledPlayer && !force))
        {
            return;
        }
        ControlledPlayer.Alive()?.SetIsPlayerControlled(false);
        controlled = o;
        o.SetIsPlayerControlled(true);
        PlayerInputManager.instance?.SetCurrentController(o.Controller, ignoreTimer);
    }

    /// <summary>A set piece was taken.</summary>
    public virtual void NextStage() { }

    public virtual void UpdateBallFlags(bool goal, bool behindGoal, bool aut) { }

    /// <summary>The hint has been closed: next time it explains the level again.</summary>
    public virtual void HintBubbleDefaultText() { }
}
