namespace Strikora.Match;

// A goalkeeper with the ball: after a goal kick was given, or because he has caught it.
partial class Game
{
    const float UserKeeperPatience = 4;
    const float ComputerKeeperPatience = 1;

    SoccerPlayer? _ktoRozohrava;
    float _goalkeeperTime;

    public bool IsKickIn => _phase.Is(PhaseFlags.GoalKick) && !_phase.Is(PhaseFlags.WaitingForWipe);

    /// <summary>Kto rozohráva: who restarts play.</summary>
    public SoccerPlayer? KtoRozohrava
    {
        get => _ktoRozohrava;
        set => _ktoRozohrava = value;
    }

    public void GoalkeeperKickin(SoccerPlayer? goalkeeper)
    {
        if (goalkeeper is null || !IsPlaying || !_phase.BallOutForGoalKick())
        {
            return;
        }
        StopForSetPiece();
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: true, includeGoalkeeper: true);
        }
        _ktoRozohrava = goalkeeper;
    }

    void UpdateTransitionPeakKickIn()
    {
        if (_ktoRozohrava is not { } keeper)
        {
            return;
        }
        _ball.Stop();
        _ball.Owner?.GiveBall(null);
        foreach (var team in BothTeams)
        {
            team.ResetAllPlayers();
        }
        var side = keeper.ParentTeam.FieldSide;
        _ball.UpdateOwnership(keeper, force: true);
        (keeper.Controller as IBrankarController)?.KickinFromGround();
        _ball.SetPosition(_stadium.KickinPositionBall(side).Position, useDefaultY: true);
        _ball.Parent = null;
        if (!keeper.IsDummy)
        {
            var spot = _stadium.KickinPositionGoalie(side);
            keeper.SetPosition(spot.Position, useDefaultY: true);
            keeper.SetAngle(spot.LocalAngles.Y);
        }
        bool isAimed = keeper.ParentTeam.IsPlayerControlled && !keeper.IsDummy;
        _phase.GoalKickIsPlaced(isAimed);
        if (isAimed)
        {
            AimGoalKick(keeper, side);
        }
        _ktoRozohrava = null;
    }

    void AimGoalKick(SoccerPlayer keeper, FieldSide side)
    {
        float y = keeper.Controller.DefaultY;
        float x = keeper.Position.X;
        bool right = side == FieldSide.Right;
        var farKeeper = OtherTeam(keeper.ParentTeam).Brankar;
        foreach (var team in BothTeams)
        {
            foreach (var player in team.Players)
            {
                if (player is null || player == keeper)
                {
                    continue;
                }
                float ahead = right ? x - player.Position.X : player.Position.X - x;
                if ((ahead <= 20 ? farKeeper : keeper) is { } watched && watched != player)
                {
                    player.Controller.LookAt(watched.Position.WithY(y));
                }
            }
        }
        SwitchControlledPlayer(keeper, ignoreTimer: true, force: true);
        HideMarksOf(keeper);
        CameraFollow.SwitchCameraMode(Core.CameraModeGoalkeeperKickIn);
        ToggleBrankaEnabled(!right, false);
        PenaltyArrow.SetLength(GoalKickArrow);
        PenaltyArrow.SetConstraintsX(-42, 42);
        PenaltyArrow.Show(b: true, showAimLine: false);
        PlaceArrow(_ball.Position, right ? 180 : 0);
        CameraFollow.SetPositionAndRotation(new(x + (right ? 8.5f : -8.5f), keeper.Position.Y, 0), right ? 270 : 90);
        keeper.Controller.ForceStopAnimations();
        keeper.Controller.LookAt(_ball.Position);
        _standardTaker = keeper;
        PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.BrankarKickIn);
        Controls.Show();
        Controls.SwitchByState(GameState.Corner, false);
    }

    public void SetGoalKeeperHasBall()
    {
        if (IsPenaltyShootout)
        {
            ShootoutSave();
            return;
        }
        if (!_phase.Is(PhaseFlags.KeeperHasBall))
        {
            _phase.KeeperTakesBall(isSteered: _ball.Owner is not { IsPlayerControlled: false });
            _goalkeeperTime = 0;
        }
    }

    /// <summary>A goalkeeper whom nobody steers puts the ball back into play by himself.</summary>
    void UpdateGKKickOff()
    {
        if (_ball.Owner is not SoccerPlayer { Type: FieldObjectType.Goalkeeper } keeper)
        {
            _phase.KeeperReleasesBall();
            return;
        }
        if (!keeper.Controller.IsReady)
        {
            return;
        }
        _goalkeeperTime += Time.Delta;
        bool users = keeper.ParentTeam.IsPlayerControlled;
        if (
            _goalkeeperTime < (users ? UserKeeperPatience : ComputerKeeperPatience)
            && !(users && TappedPitch && !IsPaused)
        )
        {
            return;
        }

        ValidateOwnerChange();
        bool fromGround = IsKickIn;
        if (fromGround)
        {
            _phase.SetPieceTaken();
            StartPlaying(startTime: true);
        }
        else
        {
            _phase.KeeperReleasesBall();
        }
        if (!keeper.IsPlayerControlled)
        {
            keeper.ShootBall(WhereToKick(keeper), fromGround);
        }
    }

    /// <summary>To the team-mate with the most room in midfield.</summary>
    static Vector3 WhereToKick(SoccerPlayer keeper)
    {
        const float shortest = 45;
        const float longest = 105;
        const float carriesFarther = 1.33f;
        var middle = new Vector3(keeper.ParentTeam.FieldSide == FieldSide.Right ? 25 : -25, 0, 0);
        return keeper.ParentTeam.GetFreestPlayer(keeper, shortest, longest) is { } mate
            ? Vector3.Lerp(keeper.Position, mate.Position, 1 / carriesFarther).Flat()
            : middle;
    }
}
