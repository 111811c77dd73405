namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble through gates before they shrink to nothing. The next gate fades in when the player comes
/// near the current one.
/// </summary>
public sealed class ConesRunCareer : ConeGateGame
{
    /// <summary>
    /// Initial width of a gate as a fraction of its full width. A value above 1 keeps the gate fully open for a while.
    /// </summary>
    const float InitialGateWidthFraction = 1.25f;
    const float GateShrinkPerSecond = .1f;
    const float MaxGateOffsetFromCentre = 15;
    const float MaxDistanceToShowPreview = 20;

    public required ConeGate gatePreview;

    float gateScale;

    /// <summary>
    /// Frame in which the gate was last moved. Zones that the ball enters in that frame are ignored, because they were still
    /// at the gate's old position.
    /// </summary>
    long lastMoveFrame;

    protected override int GatesInARowToWin => 7;

    float Width => Maths.Clamp01(gateScale);

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer();
        OfferButtons(LevelButtons.None);
        Controls.LockJoystick(false);
        FreezeCamera(zoneCheckpoint.Position - Vector3.UnitZ * 3, Core.CameraModeDefaultNoTiltNoFocus);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        var centre = zoneCheckpoint.Position;
        PlacePreview(centre, minDistance: 10);
        if (first && gatePreview.Position.X < centre.X)
        {
            // Mirrors the first gate's position to the right side, because the level's description covers the left one.
            gatePreview.Transform.Position += 2 * (centre.X - gatePreview.Position.X) * Vector3.UnitX;
            gatePreview.FaceTowards(centre);
        }
        GateRandomPosition(minPreviewDistance: 15);
        PlaceFigure(Player, centre, Maths.YawOf(gate.Position - centre));
        GiveBallTo(Player);
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (blockAll || soccerPlayer != Ball.Object || checkpoint == zoneCheckpoint || Time.Frame == lastMoveFrame)
        {
            return;
        }
        if (checkpoint == gate.line)
        {
            CountPassedGate((int)MathF.Round(Width * MaxPointsPerGate));
        }
        else
        {
            CountMissedGate();
        }
        StartNextGate();
    }

    public override void UpdateProgressExit(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (checkpoint.IntData == BorderZoneCode && soccerPlayer == Player.Object)
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        // Until the player has passed the first gate, that gate doesn't shrink and the clock stands still.
        bool hasBegun = _spawnedGatesCounter > 0;
        if (IsLooseBallAtRest || (hasBegun && TickTimer()))
        {
            Fail();
            return;
        }
        gateScale -= hasBegun ? GateShrinkPerSecond * Time.Delta : 0;
        gate.UpdateGateSizes(Width);
        UpdatePreviewVisibility();
        if (gateScale <= 0)
        {
            CountMissedGate();
            StartNextGate();
        }
    }

    protected override void OnAttemptEnded(bool success)
    {
        base.OnAttemptEnded(success);
        gatePreview.Object.SetActive(false);
    }

    void UpdatePreviewVisibility()
    {
        float distance = (Player.Position - gate.Position).Flat().Length();
        bool isLast = IsForPoints && _spawnedGatesCounter >= MaxNumSpawns - 1;
        gatePreview.Object.SetActive(distance < MaxDistanceToShowPreview && !isLast);

        // The preview stays transparent, so that nobody mistakes it for the gate itself.
        gatePreview.SetAlpha(.6f * Maths.Clamp01(1 - distance / MaxDistanceToShowPreview));
    }

    void StartNextGate()
    {
        if (!blockAll)
        {
            GateRandomPosition(minPreviewDistance: 12);
        }
    }

    /// <summary>Moves the gate to its preview's position, and the preview to a new random one.</summary>
    void GateRandomPosition(float minPreviewDistance)
    {
        lastMoveFrame = Time.Frame;
        gateScale = InitialGateWidthFraction;
        gate.UpdateGateSizes(Width);
        gate.Transform.SetPositionAndRotation(gatePreview.Position, gatePreview.Transform.Rotation);
        PlacePreview(gate.Position, minPreviewDistance);
    }

    void PlacePreview(Vector3 gatePosition, float minDistance)
    {
        gatePreview.Object.SetActive(false);
        gatePreview.Transform.Position = RandomPosition.FindApartFrom(RandomGatePosition, [gatePosition], minDistance);
        gatePreview.FaceTowards(gatePosition);
    }

    Vector3 RandomGatePosition() =>
        zoneCheckpoint.Position
        + new Vector3(
            GameRandom.Range(-MaxGateOffsetFromCentre, MaxGateOffsetFromCentre),
            0,
            GameRandom.Range(-MaxGateOffsetFromCentre, MaxGateOffsetFromCentre)
        );
}
