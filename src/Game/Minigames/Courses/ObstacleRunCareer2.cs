namespace Strikora.Minigames;

/// <summary>A challenge to dribble past gates, a slalom, a narrow path and rotating bars before the time is up.</summary>
public sealed class ObstacleRunCareer2 : CourseChallenge
{
    public const float CourseEdgeZ = 15;

    const float DummyCrossingSecondsWithoutTimeLimit = 45;
    const int PointsPerRewardZone = 100;

    static readonly Vector3 dummyStart = new(-90, 2.75f, 20);
    static readonly Vector3 dummyEnd = dummyStart with { X = 90 };

    public required PratciseCheckpoint[] goodCheckpoints;

    /// <summary>The red zones. The first two belong to the rotating bars and are less transparent.</summary>
    public required PratciseCheckpoint[] badCheckpoints;
    public required PratciseCheckpoint finish;
    public required CourseGate[] gates;

    /// <summary>Two sections of the course that are mirrored at random.</summary>
    public required Transform slalom;
    public required Transform verticalPath;
    public required Transform rotatingColliders;

    /// <summary>The dummy ("panák" in Slovak) that crosses the pitch and shows the time that is left.</summary>
    public required Transform panak;

    float DummyCrossingSeconds => IsTimed ? _timeLimit : DummyCrossingSecondsWithoutTimeLimit;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        OfferButtons(LevelButtons.None);
        FollowWithCamera(Player.Transform, Core.CameraModeHigherNoTiltWithOffset);
        MirrorAtRandom(slalom);
        MirrorAtRandom(verticalPath);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        GiveBallTo(Player);
        panak.Position = dummyStart;
        foreach (var gate in gates)
        {
            gate.SetMiddle(gate == gates[0] ? 0 : RandomSign() * GameRandom.Range(2f, 4f), CourseEdgeZ);
            ActivatePenaltyZone(gate.TopLine, outlineAlpha: .5f, fillAlpha: .5f);
            ActivatePenaltyZone(gate.BottomLine, outlineAlpha: .5f, fillAlpha: .5f);
        }
        foreach (var zone in goodCheckpoints)
        {
            zone.WhiteColors();
            zone.IntData = CourseZoneCode.Reward;
            zone.SpritesActive(outlineActive: !IsTimed, fillActive: !IsTimed);
            zone.Text?.Enabled = !IsTimed;
        }
        for (int i = 0; i < badCheckpoints.Length; i++)
        {
            ActivatePenaltyZone(badCheckpoints[i], outlineAlpha: i < 2 ? 1 : .5f, fillAlpha: .25f);
        }
        finish.WhiteColors();
    }

    protected override void OnPlayerEnteredZone(PratciseCheckpoint zone)
    {
        switch (zone.IntData)
        {
            case CourseZoneCode.Finish:
                zone.GreenColors();
                Success();
                break;
            case CourseZoneCode.Reward when _challengeType == LevelChallengeType.Score:
                zone.GreenColors(audio: true);
                zone.IntData = CourseZoneCode.Used;
                AddScore(PointsPerRewardZone, zone.Position + TextOffsetAboveZone);
                break;
            case CourseZoneCode.Penalty:
                Penalise(zone);
                break;
            case CourseZoneCode.Border:
                Fail();
                break;
        }
    }

    protected override void UpdateAttempt()
    {
        if (!Ball.HasOwner || panak.Position.X >= dummyEnd.X)
        {
            Fail();
            return;
        }
        panak.Position = Maths.Lerp(dummyStart, dummyEnd, _timer / DummyCrossingSeconds);
        _timer += Time.Delta;
        if (IsTimed)
        {
            _pratcise.UpdateTimer(SecondsLeft);
        }
        rotatingColliders.Spin(PropMotion.BarDegreesPerSecond * Time.Delta);
    }

    static int RandomSign() => GameRandom.Range(0, 2) == 0 ? -1 : 1;

    /// <summary>
    /// Mirrors the positions of a section's parts at random. A negative scale would also mirror the parts' models and
    /// labels.
    /// </summary>
    static void MirrorAtRandom(Transform section)
    {
        var mirror = new Vector3(1, 1, RandomSign());
        foreach (var part in section.Children)
        {
            part.LocalPosition *= mirror;
        }
    }

    static void ActivatePenaltyZone(PratciseCheckpoint zone, float outlineAlpha, float fillAlpha)
    {
        zone.SetAlpha(outlineAlpha, fillAlpha, 1);
        zone.IntData = CourseZoneCode.Penalty;
    }
}
