namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble through gates before they shrink to nothing. The next gate fades in when the player comes
/// near the current one.
/// </summary>
public sealed class ConesRunCareer : ConeGateGame
{
    /// <summary>Width of a new gate. As it starts above 1, the gate keeps its full width for a while.</summary>
    const float NewScale = 1.25f;
    const float ShrinkSpeed = .1f;
    const float Reach = 15;
    const float PreviewWithin = 20;

    public required ConeGate gateGhost;

    float gateScale;

    /// <summary>
    /// Frame in which the gate was moved last. Zone reports in that frame still concern the gate's old position.
    /// </summary>
    long placedInFrame;

    protected override int GatesInOneGo => 7;

    float Width => Maths.Clamp01(gateScale);

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        UseButtons(LevelButtons.None);
        Controls.LockJoystick(false);
        FreezeCamera(zoneCheckpoint.Position - Vector3.UnitZ * 3, Core.CameraModeDefaultNoTiltNoFocus);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var centre = zoneCheckpoint.Position;
        PlaceGhost(centre, leastDistance: 10);
        if (first && gateGhost.Position.X < centre.X)
        {
            // The description covers the left side of the picture.
            gateGhost.Transform.Position += 2 * (centre.X - gateGhost.Position.X) * Vector3.UnitX;
            gateGhost.Face(centre);
        }
        GateRandomPosition(leastDistance: 15);
        PlaceFigure(Player, centre, Maths.YawOf(gate.Position - centre));
        GiveBallTo(Player);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Ball.Object || checkpoint == zoneCheckpoint || Time.Frame == placedInFrame)
        {
            return;
        }
        if (checkpoint == gate.line)
        {
            PassGate((int)MathF.Round(Width * FullPoints));
        }
        else
        {
            LoseGate();
        }
        NextGate();
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == Border && soccerPlayer == Player.Object)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        // Until the player has passed the first gate, that gate doesn't shrink and the clock stands still.
        bool hasBegun = _spawnedGatesCounter > 0;
        if (BallIsDead || (hasBegun && TickTimer()))
        {
            Fail();
            return;
        }
        gateScale -= hasBegun ? ShrinkSpeed * Time.Delta : 0;
        gate.UpdateGateSizes(Width);
        ShowPreview();
        if (gateScale <= 0)
        {
            LoseGate();
            NextGate();
        }
    }

    protected override void AttemptEnded(bool success)
    {
        base.AttemptEnded(success);
        gateGhost.Object.SetActive(false);
    }

    void ShowPreview()
    {
        float distance = (Player.Position - gate.Position).Flat().Length();
        bool isLast = IsForPoints && _spawnedGatesCounter >= MaxNumSpawns - 1;
        gateGhost.Object.SetActive(distance < PreviewWithin && !isLast);

        // The preview stays transparent, so that nobody mistakes it for the gate itself.
        gateGhost.SetAlpha(.6f * Maths.Clamp01(1 - distance / PreviewWithin));
    }

    void NextGate()
    {
        if (!blockAll)
        {
            GateRandomPosition(leastDistance: 12);
        }
    }

    /// <summary>Moves the gate to its preview's position, and the preview to a new random one.</summary>
    void GateRandomPosition(float leastDistance)
    {
        placedInFrame = Time.Frame;
        gateScale = NewScale;
        gate.UpdateGateSizes(Width);
        gate.Transform.Place(gateGhost.Position, gateGhost.Transform.Rotation);
        PlaceGhost(gate.Position, leastDistance);
    }

    void PlaceGhost(Vector3 from, float leastDistance)
    {
        gateGhost.Object.SetActive(false);
        gateGhost.Transform.Position = RandomPlace.Apart(DrawSpot, [from], leastDistance);
        gateGhost.Face(from);
    }

    Vector3 DrawSpot() =>
        zoneCheckpoint.Position + new Vector3(Chance.Range(-Reach, Reach), 0, Chance.Range(-Reach, Reach));
}
