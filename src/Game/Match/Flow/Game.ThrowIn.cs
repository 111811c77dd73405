namespace Strikora.Match;

// The ball over a touch line. The phase stays Match: flags mark the throw-in.
partial class Game
{
    const float CameraBehindThrower = 20;
    const float ArrowBeforeThrower = .2f;

    /// <summary>From nearer to the flag the ball would leave his hands behind the goal line.</summary>
    const float ThrowInFromGoalLine = 3;

    const float RoomToThrow = 15;
    const float ShortestThrow = 12;
    const float LongestThrow = 45;

    /// <summary>The player who takes the throw-in.</summary>
    SoccerPlayer? _tenCoVhadzuje;

    /// <summary>The player who put the ball out.</summary>
    SoccerPlayer? _tenCoSposobilAut;
    Vector3 _autPosition;

    public bool IsThrowIn => _phase.Is(PhaseFlags.ThrowIn) && !_phase.Is(PhaseFlags.WaitingForWipe);
    float TouchLine => _stadium.Field.Height is { } height and > 0 ? height : Sheet.HalfWidth;

    public void Aut(bool debug)
    {
        if (!IsPlaying || !_phase.BallOutForThrowIn())
        {
            return;
        }
        StopForSetPiece();
        _whistle.Reset();
        foreach (var team in BothTeams)
        {
            team.StopAllPlayers(force: true, includeGoalkeeper: true);
        }
        _autPosition = _ball.Position;

        _tenCoSposobilAut = debug ? teamB.GetPlayer(2) : _ball.Owner as SoccerPlayer;
        _ball.Owner?.GiveBall(null);
        var last = debug ? teamB : _ball.PreviousOwner?.ParentTeam;
        var throwing = OtherTeam(last) ?? teamA;
        bool below = _autPosition.Z < 0;
        float line = TouchLine;
        _autPosition.Z = below ? -(line + 3) : line + 3;
        float end = Sheet.HalfLength - ThrowInFromGoalLine;
        _autPosition.X = Math.Clamp(_autPosition.X, -end, end);
        _tenCoVhadzuje = throwing.GetClosestPlayer(_autPosition, null, includeGoalkeeper: false);
        if (_tenCoVhadzuje is { } thrower)
        {
            _autPosition.Y = thrower.Controller.DefaultY;
            thrower.MoveAndChangeState(_autPosition, allowSprint: false);
        }
        _tenCoSposobilAut?.MoveAndChangeState(
            _autPosition with
            {
                Z = below ? -(line - 10) : line - 10,
            },
            allowSprint: false
        );

        _audio.PlaySoundOfType(SoundType.WhistleShort, 0);
        PowerBooster.SetMode(PratciseGameMode.Unknown, GameState.ThrowIn);
        Controls.LockJoystick(true);
    }

    void UpdateTransitionPeakThrowin()
    {
        _ball.Stop();
        _ball.SetPosition(_autPosition, useDefaultY: true);
        bool below = _autPosition.Z < 0;
        if (_tenCoVhadzuje is { } thrower)
        {
            PlaceThrower(thrower, below);
        }
        _tenCoVhadzuje = null;
        if (_tenCoSposobilAut is { } guilty)
        {
            guilty.StopMovement(force: true);
            guilty.SetAngle(below ? 180 : 0);
            _tenCoSposobilAut = null;
        }
        _phase.WipeOpens();
    }

    void PlaceThrower(SoccerPlayer thrower, bool below)
    {
        foreach (var team in BothTeams)
        {
            team.EnsureNobodyInAut(thrower);
        }
        thrower.SetPosition(_autPosition, useDefaultY: true);
        foreach (var team in BothTeams)
        {
            foreach (var player in team.Players)
            {
                if (player is null || player == thrower)
                {
                    continue;
                }
                if (team != thrower.ParentTeam && Vector3.Distance(player.Position, thrower.Position) < RoomToThrow)
                {
                    float home = player.Position.X + (team.FieldSide == FieldSide.Left ? -RoomToThrow : RoomToThrow);
                    float x = Math.Clamp(home, -Sheet.HalfLength, Sheet.HalfLength);
                    player.SetPosition(player.Position with { X = x }, useDefaultY: true);
                }
                player.Controller.LookAt(thrower.Position);
            }
        }
        thrower.SetAngle(below ? 0 : 180);
        thrower.GiveBall(_ball, toHands: true, changeParent: true, callback: true);
        thrower.Controller.ThrowAnim(thrower.Position + thrower.Transform.Forward, true);
        if (!thrower.ParentTeam.IsPlayerControlled)
        {
            Controls.Hide();
            return;
        }
        Controls.Show();
        SwitchControlledPlayer(thrower, ignoreTimer: true, force: true);
        Controls.SwitchByState(GameState.Corner, false);
        HideMarksOf(thrower);
        PenaltyArrow.Show(b: true, showAimLine: false);
        var place = thrower.Position;
        SetupThrowinArrow(place);
        var behind = new Vector3(0, 0, below ? -CameraBehindThrower : CameraBehindThrower);
        CameraFollow.SwitchCameraMode(Core.CameraModeCorner);
        CameraFollow.SetPositionAndRotation(place + behind, below ? 0 : -180);
    }

    void SetupThrowinArrow(Vector3 throwerPosition)
    {
        if (ControlledPlayer is not { } thrower)
        {
            return;
        }
        var towardsPitch = new Vector3(0, 0, throwerPosition.Z > 0 ? -ArrowBeforeThrower : ArrowBeforeThrower);
        PlaceArrow(throwerPosition + towardsPitch, thrower.Transform.Angles.Y - 90);
    }

    void UpdateThrowinAI()
    {
        if ((_aiPenaltyTimer += Time.Delta) < Core.AIThrowinTimeout)
        {
            return;
        }
        ValidateOwnerChange();
        _phase.SetPieceTaken();
        if (_ball.Owner is SoccerPlayer { Type: FieldObjectType.FieldPlayer } thrower)
        {
            var side = thrower.ParentTeam;
            if (
                (
                    side.GetFreestPlayer(thrower, ShortestThrow, LongestThrow)
                    ?? side.GetClosestPlayer(thrower.Position, thrower, includeGoalkeeper: false)
                ) is
                { } receiver
            )
            {
                receiver.SetIsPasee();
                thrower.ThrowBall(receiver);
            }
            else
            {
                // Nobody to throw to: he puts it down, and lines count again.
                thrower.GiveBall(null);
                _ball.BlockAut(false);
            }
        }
        Controls.LockJoystick(false);
        StartPlaying(startTime: true);
    }
}
