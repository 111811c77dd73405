namespace Strikora.Match;

/// <summary>What corners, goal kicks, throw-ins and penalties share: the taker, his ball, and the way back to open play.</summary>
sealed class SetPieces(Game match)
{
    /// <summary>Share of the way by which the camera follows the aim, each frame.</summary>
    const float AimFollow = .032f;

    float waited;

    /// <summary>Where the kick is taken; at a corner the half of the defending team.</summary>
    public FieldSide StandardSide { get; private set; }
    public SoccerPlayer? Taker { get; private set; }

    public void SetTaker(SoccerPlayer? taker, FieldSide side)
    {
        Taker = taker;
        StandardSide = side;
    }

    public bool IsStandardTaker(SoccerPlayer player) => Taker is { } taker && taker == player;

    /// <summary>The ball reports that it has crossed a goal line: a corner, or else a goal kick.</summary>
    public void BehindGoal(BehindGoal spot, BallOwner? lastToucher)
    {
        match.FullTime.AddedTime.Reset();
        match.Audio.PlaySoundOfType(SoundType.WhistleShort, 0);
        if (match.IsPenaltyShootout)
        {
            match.Shootout.BallStopped();
            return;
        }
        var keeper = spot.Branka?.Brankar;
        if (keeper is not null && (lastToucher is null || keeper.ParentTeam != lastToucher.ParentTeam))
        {
            match.GoalKicks.GoalkeeperKickin(keeper);
        }
        else if (lastToucher is not null)
        {
            match.Corners.Give(lastToucher.ParentTeam.FieldSide);
        }
    }

    /// <summary>
    /// Everybody and the clock stand, and a wipe hides how the players get to their places. A goalkeeper who flies after the
    /// ball still comes down.
    /// </summary>
    public void StopPlay()
    {
        match.UIGameTime.PausePlaying();
        match.Stats.ResetPassFlag();
        match.transitionScreen.Play();
        foreach (var team in match.BothTeams)
        {
            team.StopAllPlayers(force: true, includeGoalkeeper: false);
        }
    }

    /// <summary>Puts the ball down, whoever had it.</summary>
    public void SetupBallForSpecialMode(Vector3 pos)
    {
        var ball = match.Ball;
        if (ball.IsMoving)
        {
            ball.Stop();
        }
        if (ball.Owner is { } owner)
        {
            owner.GiveBall(null);
        }
        else
        {
            ball.Parent = null;
        }
        ball.SetPosition(pos, useDefaultY: false);
    }

    /// <summary>The wipe is gone, and everybody sees who takes it.</summary>
    public void LetTakerKick(BallOwner? taker)
    {
        waited = 0;
        match.Phase.TakerIsReady(isComputer: taker is { ParentTeam.IsPlayerControlled: false });
    }

    /// <summary>True once, when the computer has taken its time.</summary>
    public bool ComputerRunsUp(float patience) =>
        match.Phase.Is(PhaseFlags.WaitingForComputer)
        && (waited += Time.Delta) >= patience
        && match.Phase.ComputerRunsUp();

    /// <summary>Turns the camera a little of the way to where it looks along the aim.</summary>
    public void TurnCamera(float yaw)
    {
        var camera = match.CameraFollow.Transform;
        match.CameraFollow.SetPositionAndRotation(camera.Position, Maths.LerpAngle(camera.Angles.Y, yaw, AimFollow));
    }

    // ---- the ball has been played

    /// <summary>What every set piece leaves behind.</summary>
    public void StopStandard()
    {
        match.ValidateOwnerChange();
        match.PenaltyArrow.ResetConstraints();
        match.PenaltyArrow.SetLength(1);
        match.PenaltyArrow.Hide();
        match.horneUi.Shown = true;
        match.AchievementPopup.SetHeaderPosition(false);
        match.Controls.Show();
        match.Controls.LockJoystick(false);
        match.Controls.SwitchByState(GameState.Match, false);
        match.PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.Match);
        Taker = null;
        StartPlaying();
    }

    public void FreeKickStart()
    {
        if (match.Phase.SetPieceTaken())
        {
            StopStandard();
        }
    }

    public void StartPlaying()
    {
        match.Ball.BlockAut(false);
        match.tapToPlayUi.Shown = false;
        match.UIGameTime.StartPlaying();
        foreach (var team in match.BothTeams)
        {
            team.TeamAI?.StartPlaying();
        }
    }

    /// <summary>The user goes on as the team-mate whom his kick will reach.</summary>
    public void FollowKick()
    {
        var target = match.Ball.Target;
        if (
            match.ControlledPlayer is { } kicker
            && kicker.ParentTeam.GetClosestPlayer(target, kicker, includeGoalkeeper: false) is { } receiver
        )
        {
            match.SwitchControlledPlayer(receiver, ignoreTimer: true, force: true);
            receiver.Controller.LockOnBall(true);
            receiver.MovePlayerTo(target, true);
        }
    }
}
