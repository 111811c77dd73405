namespace Strikora.Match;

// What runs in which phase: one handler a frame, in a fixed order.
partial class Game
{
    protected override void OnUpdate()
    {
        if (_isKickIn && _ball.Owner is { } kicker)
        {
            TurnGoalKickCamera(kicker);
        }

        if (_waitingForTapFinal)
        {
            if (Input.PointerPressed || Input.BackPressed || Input.Pressed(Key.Enter) || Input.Pressed("Pass"))
            {
                ShowFinalResult();
            }
            return;
        }
        PauseWithoutGamepad();
        if (!UpdateInput())
        {
            return;
        }
        if (Input.Pressed("View"))
        {
            ChangeViewClicked();
        }
        if (_isMatchFinishing)
        {
            UpdateMatchFinishing();
            return;
        }
        switch (_gameState)
        {
            case GameState.MatchPreview:
                UpdatePreview();
                return;
            case GameState.Kickoff:
                return;
            case GameState.PenaltyAttacking or GameState.PenaltyDefending:
                UpdateGameStatePenalty();
                return;
            case GameState.Corner:
                UpdateGameStateCorner();
                return;
        }
        if (_goalkeeperHasBall && _isWaitingForTap)
        {
            UpdateGKKickOff();
            return;
        }
        if (!_isPlaying && !UpdateStopped())
        {
            return;
        }
        if (_isPlaying)
        {
            DisturbIdler();
        }
        if (_isPlaying && GameShouldFinish)
        {
            UpdateCanGameFinish();
        }
    }

    /// <summary>Opponents only block the way of a user who stands with the ball. After a while the nearest one comes and takes it.</summary>
    void DisturbIdler()
    {
        if (
            _ball.Owner
            is not { BallInHands: false, IsPlayerControlled: true, IsLocked: false, Controller.IsInactive: true } idler
        )
        {
            return;
        }
        if (
            OtherTeam(idler.ParentTeam).GetClosestPlayer(idler.Position, null, includeGoalkeeper: false) is
            { IsLocked: false, IsFocusing: false } nearest
        )
        {
            nearest.SetFocusTarget(idler, false);
        }
    }

    /// <summary>False when nothing else may run in this frame.</summary>
    bool UpdateStopped()
    {
        if (_isThrowIn && _waitingForAI)
        {
            UpdateThrowinAI();
            return false;
        }
        if (_isWaitingForTap)
        {
            UpdateTap();
        }
        if (_transitionPeaked)
        {
            if (_isGoalCelebration)
            {
                UpdateTransitionPeakGoalCelebration();
            }
            else if (_isGoal)
            {
                UpdateTransitionPeakGoal();
            }
            else if (_isBeforeKickIn)
            {
                UpdateTransitionPeakKickIn();
            }
            else if (_isBeforeThrowIn)
            {
                UpdateTransitionPeakThrowin();
            }
            LeaveTransitionPeak();
        }
        if (_isThrowIn && _ball.Owner is { ParentTeam.IsPlayerControlled: true })
        {
            TurnThrowinCamera();
        }
        return true;
    }

    /// <summary>A new press anywhere, or the keyboard's and gamepad's way to say "go on".</summary>
    static bool Tapped =>
        Input.PointerPressed
        || Input.Pressed(Key.Enter)
        || Input.Pressed(Key.Space)
        || Input.Pressed("Pass")
        || Input.Pressed("Shoot");

    /// <summary>A press that no button or window on top has taken. Whoever reaches for the controls wants to play.</summary>
    bool TappedPitch =>
        Tapped
        && Time.Frame != _resumedAt
        && (!Input.PointerPressed || !checkPointerOverUi || IsPointerOnPitch(Controls));

    void UpdateTap()
    {
        if (!TappedPitch || !_isMainGameScene || IsPaused)
        {
            return;
        }
        if (_gameIsRunning)
        {
            if (_isGoal && !_isGoalCelebration && !IsWiping)
            {
                _audio.Stop();
                goalScorerUi.Hide();
                _isWaitingForTap = false;
                PlayTransition();
            }
            else if (_wasGoal)
            {
                KickOff();
            }
        }
        else
        {
            if (_pratciseBubble.Alive() is { IsHidden: false } hint)
            {
                hint.Hide();
            }
            _isGoal = false;
            _gameIsRunning = true;
            KickOff();
        }
    }

    void KickOff()
    {
        fieldOverlay.HideAlphaOut();
        LeaveWaitForKickoff();
        StartKickoff();
    }

    public void StartKickoff()
    {
        _lockedByKickoff = true;
        Run(KickoffRoutine());
    }

    IEnumerator<Wait> KickoffRoutine()
    {
        _audio.PlaySoundOfType(SoundType.WhistleShort, 0);
        uiGameTime.StartPlaying();
        tapToPlayUi.Shown = false;
        ValidateOwnerChange();
        SetPlaying(true);
        yield return Wait.Seconds(.3f);
        foreach (var team in BothTeams)
        {
            team.TeamAI?.StartPlaying();
        }
        if (
            _isPlaying
            && _ball.Owner is SoccerPlayer { Type: FieldObjectType.FieldPlayer } taker
            && taker.ParentTeam.GetClosestPlayer(_ball.Position, taker, includeGoalkeeper: false) is { } receiver
        )
        {
            taker.SetShotPower(1);
            taker.PassBall(receiver, false, Vector3.Zero);
        }
        _lockedByKickoff = false;
    }

    // ---- phases

    public void KickoffCameraFinished()
    {
        if (_gameState == GameState.Kickoff)
        {
            SwitchState(GameState.Match);
        }
    }

    public void SwitchState(GameState newState)
    {
        if (newState == _gameState)
        {
            return;
        }
        _gameState = newState;
        switch (newState)
        {
            case GameState.Kickoff:
                EnterKickoff();
                break;
            case GameState.Match:
                EnterMatch();
                break;
            case GameState.PenaltyAttacking or GameState.PenaltyDefending:
                EnterShootout();
                break;
            case GameState.Corner:
                EnterCorner();
                break;
            case GameState.BrankarKickIn:
                PowerBooster.SetMode(PratciseGameMode.Unknown, newState);
                Controls.Show();
                Controls.SwitchByState(GameState.Corner, false);
                break;
        }
    }

    void EnterKickoff()
    {
        foreach (var team in BothTeams)
        {
            if (_isPratciseMatch)
            {
                team.ResetAllPlayers();
            }
            team.StartPlaying();
        }
        // The ball may still lie on it.
        if (!_ball.HasOwner)
        {
            _ball.Parent = null;
        }
        trophyHolder.Clear();
        trophyHolder.Object.SetActive(false);
        _stadium.FieldEntryBanner?.SetActive(true);
        if (uiMatchDayWindow.Alive() is { } intro)
        {
            intro.HideWindow();
            Run(UnloadMatchday());
        }
        if (PlaceForKickoff() is { HasBall: false } taker)
        {
            taker.GiveBall(_ball);
        }
        fieldOverlay.ShowDefault();
        UpdateOverlayScore();
        CameraFollow.SwitchCameraMode(Core.CameraModeMatchKickoff);
        Weather.SetNightLights(true);
    }

    /// <summary>The home team kicks off the first half, the guests the second.</summary>
    SoccerPlayer? PlaceForKickoff()
    {
        var kicking = uiGameTime.IsSecondHalf ? teamB : teamA;
        foreach (var team in BothTeams)
        {
            _stadium.ApplyKickOffPositions(team, team == kicking);
        }
        var taker = kicking.GetKickoffPlayer();
        PlaceOnSpot(taker);
        return taker;
    }

    void PlaceOnSpot(SoccerPlayer? taker)
    {
        if (taker is null || _stadium.KickoffPosition is not { } spot)
        {
            return;
        }
        taker.SetPosition(spot.Position, useDefaultY: true);
        taker.Controller.StandStill(0);
    }

    void EnterMatch()
    {
        _c.Alive()?.StopParticles(smoke: true, konfety: true, flash: true);
        PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.Match);
        if (_isPratciseMatch && _pratciseBubble.Alive() is { ShowCounter: 0 } hint)
        {
            hint.Show();
        }
        else
        {
            tapToPlayUi.Shown = true;
        }
        ToggleGameUi(true);
        Controls.SwitchByState(GameState.Match, false);
        _isWaitingForTap = true;
        if (
            ControlledPlayer is null
            && _ball.Owner is { } owner
            && !owner.ParentTeam.IsPlayerControlled
            && OtherTeam(owner.ParentTeam).GetKickoffPlayer() is { } own
        )
        {
            SwitchControlledPlayer(own, ignoreTimer: true, force: true);
        }
        CameraFollow.SwitchCameraMode(Core.CameraModeDefault);
        Weather.SetNightLights(false);
    }

    public void StartPlaying(bool startTime)
    {
        SetPlaying(true);
        _ball.BlockAut(false);
        tapToPlayUi.Shown = false;
        if (startTime)
        {
            uiGameTime.StartPlaying();
        }
        foreach (var team in BothTeams)
        {
            team.TeamAI?.StartPlaying();
        }
    }

    /// <summary>Play resumes: once the time is up, somebody has to receive the ball before the whistle.</summary>
    public void ValidateOwnerChange() => _whistle.Resume(isTimeUp: uiGameTime.ShouldFinish);
}
