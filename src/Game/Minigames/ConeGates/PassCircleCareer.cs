namespace Strikora.Minigames;

/// <summary>
/// A passing challenge for team-mates who stand in a circle around a gate. A pass counts if it goes through the gate from
/// the front and a team-mate receives it.
/// </summary>
public sealed class PassCircleCareer : ConeGateGame
{
    const float MaxShotPower = .75f;
    const float TurnSpeed = .5f;
    const float MaxDegreesFromGateFront = 45;
    const float MaxDistanceInFrontOfGate = 30;
    const float MinGateRotationDegrees = 45;

    /// <summary>Distance in units within which a team-mate gets a ball that has stopped.</summary>
    const float ReceiveDistance = 7;

    /// <summary>Positions of the team-mates, who face the centre.</summary>
    public required Transform[] positions;

    /// <summary>The zone along the gate's back. A pass that enters the zone is invalid.</summary>
    public required PratciseCheckpoint backZone;
    public required TackleLine aimLine;

    GateCrossing crossing;

    enum GateCrossing
    {
        None,
        Valid,
        Invalid,
    }

    protected override int GatesInARowToWin => 10;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        foreach (var _ in positions)
        {
            AddPlayer();
        }
        OfferButtons(LevelButtons.Shoot | LevelButtons.NoOpponents);
        Controls.LockJoystick(false);
        Controls.SetShootMaxPower(MaxShotPower);
        FreezeCamera(zoneCheckpoint.Position - Vector3.UnitZ * 2, Core.CameraModeDefaultNoTiltNoFocus);
        _pratcise.PlayerSelector.Show(true);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        RotateGate(GameRandom.Range(-180f, 180f));
        for (int i = 0; i < positions.Length; i++)
        {
            PlaceFigure(_player[i], positions[i]);
            _player[i].Controller.LockMovement(true);
            _player[i].Controller.SetLockedTurnSpeed(TurnSpeed);
        }
        if (!Ball.HasOwner)
        {
            GiveBallTo(_player[GameRandom.Range(0, _player.Length)]);
        }
        ShowAimLine();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Ball.Object || crossing == GateCrossing.Invalid)
        {
            return;
        }
        if (checkpoint == gate.line)
        {
            GateState(GateCrossing.Valid);
        }
        else if (checkpoint.IntData == ForbiddenZoneCode && checkpoint.box.Enabled)
        {
            InvalidatePass();
        }
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == BorderZoneCode)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (TickTimer() || (IsLooseBallAtRest && !CheckDistanceFromPlayers()))
        {
            Fail();
            return;
        }
        MovePlayers();
        ShowAimLine();
        if (Ball.Owner is not { } holder)
        {
            return;
        }
        if (crossing == GateCrossing.Valid)
        {
            CountPassedGate(MaxPointsPerGate);
        }
        if (crossing != GateCrossing.None)
        {
            GateRandomPosition();
        }
        CheckPosition(holder.Position);
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        aimLine.Show(false);
    }

    /// <summary>Keeps the team-mates at their positions.</summary>
    void MovePlayers()
    {
        for (int i = 0; i < positions.Length; i++)
        {
            _player[i].SetPosition(positions[i].Position, useDefaultY: true);
        }
    }

    /// <summary>
    /// Disables the zone at the gate's back while the player with the ball stands in front of the gate, because passes from
    /// there are correct.
    /// </summary>
    void CheckPosition(Vector3 passer)
    {
        var offset = (passer - gate.Position).Flat();
        backZone.box.Enabled =
            Maths.Angle(offset, gate.Transform.Forward) > MaxDegreesFromGateFront
            || offset.Length() >= MaxDistanceInFrontOfGate;
    }

    void InvalidatePass()
    {
        GateState(GateCrossing.Invalid);
        if (IsTimed)
        {
            Fail();
        }
        else
        {
            CountMissedGate();
        }
    }

    /// <summary>Gives a ball that has stopped to a team-mate nearby. Returns false if nobody is near enough.</summary>
    bool CheckDistanceFromPlayers()
    {
        var mate = Array.Find(_player, mate => (mate.Position - Ball.Position).Flat().Length() < ReceiveDistance);
        mate?.GiveBall(Ball);
        return mate != null;
    }

    void ShowAimLine()
    {
        aimLine.Show(Ball.HasOwner);
        if (Ball.Owner is { } holder)
        {
            var direction = holder.Controller.LookDirection.Flat().Normalised();
            aimLine.Setup(Ball.look, holder.Position + direction * AimLineLength(holder.Position, direction));
        }
    }

    /// <summary>
    /// Length at which the aim line ends on the circle of team-mates, wherever the player with the ball looks.
    /// </summary>
    float AimLineLength(Vector3 holderPosition, Vector3 direction) =>
        MathF.Max(0, 2 * Vector3.Dot(direction, gate.Position - holderPosition));

    /// <summary>Rotates the gate by a random angle that is large enough to be noticed.</summary>
    void GateRandomPosition()
    {
        float turn = GameRandom.Range(MinGateRotationDegrees, 180 - MinGateRotationDegrees);
        RotateGate(gate.Transform.Angles.Y + (GameRandom.Range(0, 2) == 0 ? turn : -turn));
    }

    void RotateGate(float yaw)
    {
        gate.Transform.Rotation = Maths.Yaw(yaw);
        GateState(GateCrossing.None);
    }

    /// <summary>Records how the ball has crossed the gate, and shows it in the colour of the line.</summary>
    void GateState(GateCrossing state)
    {
        crossing = state;
        switch (state)
        {
            case GateCrossing.None:
                gate.line.WhiteColors();
                backZone.box.Enabled = true;
                break;
            case GateCrossing.Valid:
                gate.line.GreenColors();
                backZone.box.Enabled = false;
                break;
            case GateCrossing.Invalid:
                gate.line.RedColors();
                break;
        }
    }
}
