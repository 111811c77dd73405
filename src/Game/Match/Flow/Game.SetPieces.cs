namespace Strikora.Match;

// What corners, goal kicks and throw-ins share: who takes them, the aim arrow, and the way back to open play.
partial class Game
{
    /// <summary>Share of the way by which a set-piece camera follows the aim, each frame.</summary>
    const float AimFollow = .032f;
    const float GoalKickArrow = 1.65f;

    FieldSide _standardSide;
    StadiumCornerSide _cornerSide;
    SoccerPlayer? _standardTaker;
    float _aiPenaltyTimer;

    /// <summary>Where the kick is taken; at a corner the half of the defending team.</summary>
    public FieldSide StandardSide => _standardSide;
    public StadiumCornerSide CornerSide => _cornerSide;
    public bool CanShootCorner => State == GameState.Corner && _phase.Is(PhaseFlags.MayKick);
    public bool CanThrow => IsThrowIn && _phase.Is(PhaseFlags.MayKick);

    // No match has free kicks, and a goal kick is ready as soon as it can be seen.
    public bool CanShootFreeKick => false;
    public bool canFinishBrankarKickin => false;

    public bool IsStandardTaker(SoccerPlayer player) => _standardTaker is { } taker && taker == player;

    /// <summary>The aim: yaw and elevation, in degrees.</summary>
    public override Vector2 ShootingAngle => new(_shootingArrowX, _shootingArrowY);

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

    // ---- the ball has been played

    public void CornerKickStart() => StopStandard();

    public void ThrowStart() => StopStandard();

    public void BrankarKickinFinish() => StopStandard();

    public void FreeKickStart() => StopStandard();

    public void StopStandard()
    {
        var piece = State;
        bool wasThrowIn = IsThrowIn;
        if (!_phase.SetPieceTaken())
        {
            return;
        }
        switch (piece)
        {
            case GameState.Corner:
                if (_standardTaker is { ParentTeam.IsPlayerControlled: true })
                {
                    FollowKick();
                }
                _stadium.SetLightRotation(0);
                CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
                break;
            case GameState.BrankarKickIn:
                FollowKick();
                Controls.SwitchByState(GameState.Match, false);
                CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
                ToggleBrankaEnabled(isLeft: true, t: true);
                ToggleBrankaEnabled(isLeft: false, t: true);
                break;
        }
        ValidateOwnerChange();
        PenaltyArrow.ResetConstraints();
        PenaltyArrow.SetLength(1);
        PenaltyArrow.Hide();
        horneUi.Shown = true;
        _achievPopup.SetHeaderPosition(false);
        if (wasThrowIn && _ball.PreviousOwner is { ParentTeam.IsPlayerControlled: true })
        {
            CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
            _stadium.SetLightRotation(0);
        }
        uiGameTime.StartPlaying();
        Controls.Show();
        Controls.LockJoystick(false);
        Controls.SwitchByState(GameState.Match, false);
        Controls.SetupControls(pass: true, shoot: true, special: true, jumpLeft: false, jumpRight: false, move: true);
        PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.Match);
        _standardTaker = null;
        StartPlaying(startTime: true);
    }

    /// <summary>The user goes on as the team-mate whom his kick will reach.</summary>
    void FollowKick()
    {
        if (ControlledPlayer is not { } kicker)
        {
            return;
        }
        if (kicker.ParentTeam.GetClosestPlayer(_ball.Target, kicker, includeGoalkeeper: false) is not { } receiver)
        {
            return;
        }
        SwitchControlledPlayer(receiver, ignoreTimer: true, force: true);
        receiver.Controller.LockOnBall(true);
        receiver.MovePlayerTo(_ball.Target, true);
    }

    /// <summary>The clock stands, and a wipe hides how everybody gets to his place.</summary>
    void StopForSetPiece()
    {
        uiGameTime.PausePlaying();
        _stats.ResetPassFlag();
        transitionScreen.Play();
    }

    // ---- the aim arrow

    public override void UpdateShootingArrow(float x, float y)
    {
        if (!State.IsAimed() && !IsThrowIn)
        {
            return;
        }
        base.UpdateShootingArrow(x, y);
    }

    void PlaceArrow(Vector3 at, float yaw)
    {
        PenaltyArrow.Setup(at, yaw);
        SetShootingArrow(0, UsualElevation);
    }

    void TurnGoalKickCamera(BallOwner kicker)
    {
        float goal = _shootingArrowX * .8f + (kicker.ParentTeam.FieldSide == FieldSide.Left ? 90 : 270);
        float yaw = CameraFollow.Transform.Angles.Y;
        CameraFollow.SetPositionAndRotation(CameraFollow.Transform.Position, yaw + (goal - yaw) * AimFollow);
    }

    void TurnThrowinCamera()
    {
        float goal = _shootingArrowX * .83f - (_ball.Position.Z < 0 ? 0 : 180);
        CameraFollow.SetPositionAndRotation(
            CameraFollow.Transform.Position,
            Maths.LerpAngle(CameraFollow.Transform.Angles.Y, goal, AimFollow)
        );
    }

    static void HideMarksOf(BallOwner player)
    {
        player.Controller.EnableArrow(false);
        player.Controller.Indicators?.Hide();
    }
}
