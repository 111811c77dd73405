namespace Strikora.Match;

// The ball behind a goal line: a corner, or else a goal kick.
partial class Game
{
    const float CornerAimRange = 22.5f;

    public void BehindGoal(BehindGoal spot, BallOwner? previousOwner)
    {
        _whistle.Reset();
        _audio.PlaySoundOfType(SoundType.WhistleShort, 0);
        if (IsPenaltyShootout)
        {
            BallStopped();
            return;
        }
        var keeper = spot.Branka?.Brankar;
        if (keeper is not null && (previousOwner is null || keeper.ParentTeam != previousOwner.ParentTeam))
        {
            GoalkeeperKickin(keeper);
        }
        else if (previousOwner is not null)
        {
            GiveCorner(previousOwner.ParentTeam.FieldSide);
        }
    }

    void GiveCorner(FieldSide side)
    {
        if (!_phase.BallOutForCorner())
        {
            return;
        }
        _standardSide = side;
        _cornerSide = _ball.Position.Z >= 0 ? StadiumCornerSide.Top : StadiumCornerSide.Bottom;
        if (_ball.Owner is { } owner)
        {
            if (owner.Type == FieldObjectType.FieldPlayer)
            {
                owner.Controller.ForceStopAnimations();
            }
            else
            {
                owner.Controller.StopCharacter(stopNav: true, force: true);
            }
        }
        PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.Corner);
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: true, includeGoalkeeper: false);
        }
        StopForSetPiece();
    }

    void UpdateGameStateCorner()
    {
        if (_phase.Is(PhaseFlags.WipePeaked))
        {
            PlaceCorner();
            _phase.WipeOpens();
        }
        if (!_phase.Is(PhaseFlags.WaitingForComputer) || (_aiPenaltyTimer += Time.Delta) < Core.AIPenaltyTimeout)
        {
            return;
        }
        _phase.ComputerRunsUp();
        _standardTaker?.ShootBall();
        ValidateOwnerChange();
    }

    void PlaceCorner()
    {
        foreach (var team in BothTeams)
        {
            if (team.Brankar is { } keeper)
            {
                keeper.Stop(true);
                keeper.Controller.ResetPosition(true);
            }
        }
        if (_stadium.Corner(_standardSide, _cornerSide) is not { } corner)
        {
            return;
        }
        CameraFollow.SwitchCameraMode(Core.CameraModeCorner);
        CameraFollow.SetPositionAndRotation(corner.CameraPosition.Position, corner.CameraPosition.Angles.Y);
        if (_cornerSide == StadiumCornerSide.Top)
        {
            _stadium.SetLightRotation(180);
        }
        var ballPlace = corner.BallPosition.Position;
        SetupBallForSpecialMode(ballPlace);

        var (defending, attacking) = teamA.FieldSide == _standardSide ? (teamA, teamB) : (teamB, teamA);
        defending.ApplyCornerFormation(_stadium.DefenseCornerFormation, ballPlace, false, _standardSide, _cornerSide);
        _standardTaker = attacking.ApplyCornerFormation(
            _stadium.AttackCornerFormation,
            ballPlace,
            true,
            _standardSide,
            _cornerSide
        );
        if (_standardTaker is not { } taker)
        {
            return;
        }

        // He owns the ball, but it stays on its spot: attached to him it would not fly.
        _ball.UpdateOwnership(taker, force: true);
        taker.SetPosition(corner.PlayerPosition.Position, useDefaultY: true);
        taker.SetAngle(corner.PlayerPosition.Angles.Y);
        if (attacking.IsPlayerControlled)
        {
            Controls.Show();
            Controls.SwitchByState(GameState.Corner, false);
            SwitchControlledPlayer(taker, ignoreTimer: true, force: true);
            playerSelector.Show(false); // the arrow marks him
            taker.Controller.EnableArrow(false);
            PenaltyArrow.Show(b: true, showAimLine: true);
            SetupCornerArrow(_standardSide, _cornerSide, ballPlace);
        }
        else
        {
            if (defending.GetClosestPlayer(ballPlace, null, includeGoalkeeper: false) is { } nearest)
            {
                SwitchControlledPlayer(nearest, ignoreTimer: true, force: true);
            }
            Controls.Hide();
        }
    }

    void SetupCornerArrow(FieldSide side, StadiumCornerSide cornerSide, Vector3 ballPosition)
    {
        PenaltyArrow.SetConstraintsX(-CornerAimRange, CornerAimRange);
        float yaw = side == FieldSide.Right ? Core.CornerKickRightAngle : Core.CornerKickLeftAngle;
        PlaceArrow(ballPosition, cornerSide == StadiumCornerSide.Top ? -yaw : yaw);
    }
}
