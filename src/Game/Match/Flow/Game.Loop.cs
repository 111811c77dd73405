namespace Strikora.Match;

// What runs in which phase: one handler a frame, in a fixed order.
partial class Game
{
    protected override void OnUpdate()
    {
        if (IsKickIn && _ball.Owner is { } kicker)
        {
            TurnGoalKickCamera(kicker);
        }

        if (IsWaitingForFinalTap)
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
        if (_phase.Is(PhaseFlags.Finishing))
        {
            UpdateMatchFinishing();
            return;
        }
        switch (State)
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
        if (_phase.Is(PhaseFlags.KeeperHasBall) && IsWaitingForTap)
        {
            UpdateGKKickOff();
            return;
        }
        if (!_phase.Is(PhaseFlags.Playing) && !UpdateStopped())
        {
            return;
        }
        if (!_phase.Is(PhaseFlags.Playing))
        {
            return;
        }
        DisturbIdler();
        if (GameShouldFinish)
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
        if (IsThrowIn && _phase.Is(PhaseFlags.WaitingForComputer))
        {
            UpdateThrowinAI();
            return false;
        }
        if (IsWaitingForTap)
        {
            UpdateTap();
        }
        if (_phase.Is(PhaseFlags.WipePeaked))
        {
            if (_phase.Is(PhaseFlags.Celebration))
            {
                UpdateTransitionPeakGoalCelebration();
            }
            else if (_phase.Is(PhaseFlags.Goal))
            {
                UpdateTransitionPeakGoal();
            }
            else if (_phase.Is(PhaseFlags.GoalKick))
            {
                UpdateTransitionPeakKickIn();
            }
            else if (_phase.Is(PhaseFlags.ThrowIn))
            {
                UpdateTransitionPeakThrowin();
            }
            _phase.WipeOpens();
        }
        if (IsThrowIn && _ball.Owner is { ParentTeam.IsPlayerControlled: true })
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
        if (!_phase.Is(PhaseFlags.Goal))
        {
            if (_pratciseBubble.Alive() is { IsHidden: false } hint)
            {
                hint.Hide();
            }
            fieldOverlay.HideAlphaOut();
            StartKickoff();
        }
        else if (!IsWiping && _phase.BackToTheMiddle())
        {
            _audio.Stop();
            goalScorerUi.Hide();
            transitionScreen.Play();
        }
    }

    public void StartKickoff() => Run(KickoffRoutine());

    IEnumerator<Wait> KickoffRoutine()
    {
        if (!_phase.KickOff())
        {
            yield break;
        }
        _audio.PlaySoundOfType(SoundType.WhistleShort, 0);
        uiGameTime.StartPlaying();
        tapToPlayUi.Shown = false;
        ValidateOwnerChange();
        yield return Wait.Seconds(.3f);
        foreach (var team in BothTeams)
        {
            team.TeamAI?.StartPlaying();
        }
        if (
            LockedByKickoff
            && _ball.Owner is SoccerPlayer { Type: FieldObjectType.FieldPlayer } taker
            && taker.ParentTeam.GetClosestPlayer(_ball.Position, taker, includeGoalkeeper: false) is { } receiver
        )
        {
            taker.SetShotPower(1);
            taker.PassBall(receiver, false, Vector3.Zero);
        }
        if (LockedByKickoff)
        {
            _phase.FirstPass();
        }
    }

    // ---- phases

    public void KickoffCameraFinished()
    {
        if (State == GameState.Kickoff && _phase.AwaitKickOff())
        {
            EnterMatch();
        }
    }

    void FlyToKickOff()
    {
        if (!_phase.FlyToKickOff())
        {
            return;
        }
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
