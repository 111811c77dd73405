namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble through gates, a slalom, a narrow path and rotating bars before a dummy has crossed the
/// pitch.
/// </summary>
public sealed class ObstacleRunCareer2 : CourseChallenge
{
    public const float EdgeZ = 15;

    const float PacerSecondsWithoutLimit = 45;
    const int BonusPoints = 100;

    static readonly Vector3 pacerStart = new(-90, 2.75f, 20);
    static readonly Vector3 pacerEnd = pacerStart with { X = 90 };

    public required PratciseCheckpoint[] goodCheckpoints;

    /// <summary>The red zones. The first two belong to the rotating bars and are drawn more strongly.</summary>
    public required PratciseCheckpoint[] badCheckpoints;
    public required PratciseCheckpoint finish;
    public required CourseGate[] gates;

    /// <summary>Two sections of the course that are mirrored at random.</summary>
    public required Transform slalom;
    public required Transform verticalPath;
    public required Transform rotatingColliders;

    /// <summary>The dummy ("panák" in Slovak) that crosses the pitch and shows the time that is left.</summary>
    public required Transform panak;

    float PacerSeconds => IsTimed ? _timeLimit : PacerSecondsWithoutLimit;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        UseButtons(LevelButtons.None);
        FollowWithCamera(Player.Transform, Core.CameraModeHigherNoTiltWithOffset);
        MirrorAtRandom(slalom);
        MirrorAtRandom(verticalPath);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        GiveBallTo(Player);
        panak.Position = pacerStart;
        foreach (var gate in gates)
        {
            gate.SetMiddle(gate == gates[0] ? 0 : RandomSide() * GameRandom.Range(2f, 4f), EdgeZ);
            ActivatePenaltyZone(gate.TopLine, outline: .5f, fill: .5f);
            ActivatePenaltyZone(gate.BottomLine, outline: .5f, fill: .5f);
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
            ActivatePenaltyZone(badCheckpoints[i], outline: i < 2 ? 1 : .5f, fill: .25f);
        }
        finish.WhiteColors();
    }

    protected override void RunnerEntered(PratciseCheckpoint zone)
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
                AddScore(BonusPoints, zone.Position + OffsetAboveZone);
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
        if (!Ball.HasOwner || panak.Position.X >= pacerEnd.X)
        {
            Fail();
            return;
        }
        panak.Position = Maths.Lerp(pacerStart, pacerEnd, _timer / PacerSeconds);
        _timer += Time.Delta;
        if (IsTimed)
        {
            _pratcise.UpdateTimer(SecondsLeft);
        }
        rotatingColliders.Spin(PropMotion.BarDegreesPerSecond * Time.Delta);
    }

    static int RandomSide() => GameRandom.Range(0, 2) == 0 ? -1 : 1;

    /// <summary>
    /// Mirrors a section of the course at random. Its parts change sides one by one, since a negative scale would also
    /// mirror their models and labels.
    /// </summary>
    static void MirrorAtRandom(Transform section)
    {
        var mirror = new Vector3(1, 1, RandomSide());
        foreach (var part in section.Children)
        {
            part.LocalPosition *= mirror;
        }
    }

    static void ActivatePenaltyZone(PratciseCheckpoint zone, float outline, float fill)
    {
        zone.SetAlpha(outline, fill, 1);
        zone.IntData = CourseZoneCode.Penalty;
    }
}
