namespace Strikora.Practice;

/// <summary>The host of the practice scene: runs one level, as <see cref="Game"/> runs a match.</summary>
public partial class PratciseGame : Component
{
    static PratciseGame? instance;
    /// <summary>None outside the practice scene.</summary>
    public static PratciseGame? Instance => instance.Alive();

    public PratciseGameMode Mode => throw new NotImplementedException();
    /// <summary>The attempt is still running: a goalkeeper may catch the ball.</summary>
    public bool CanAcceptBall => throw new NotImplementedException();
    /// <summary>The set piece may be taken now.</summary>
    public bool CanShoot => throw new NotImplementedException();
    /// <summary>The corner flag of a corner level, or none.</summary>
    public (FieldSide Side, StadiumCornerSide SubSide)? CornerPlace => throw new NotImplementedException();
    /// <summary>The aim arrow's yaw and elevation.</summary>
    public Vector2 ShootingAngle => throw new NotImplementedException();
    public PenaltyArrow? ShootingArrow => throw new NotImplementedException();
    public TackleLine? TackleLine => throw new NotImplementedException();
    public BallOwner? ControlledPlayer => throw new NotImplementedException();
    public void SwitchControlledPlayer(BallOwner o, bool ignoreTimer, bool force) => throw new NotImplementedException();
    /// <summary>A set piece was taken.</summary>
    public void NextStage() => throw new NotImplementedException();
    public void UpdateBallFlags(bool goal, bool behindGoal, bool aut) => throw new NotImplementedException();
    public void SetupStadion(Stadium s) { }

    protected override void OnWake() => instance ??= this;
}
