namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble across the pitch between dummies that slide sideways, each faster than the one before.
/// </summary>
public sealed class ObstacleFieldRun : CourseChallenge
{
    public const float MaxDummyOffset = 20;

    const float MaxStartOffset = 10;
    const float FirstSpeed = 15;
    const float SpeedFactorPerDummy = 1.2f;

    /// <summary>The dummies ("panáci" in Slovak), each with a penalty zone.</summary>
    public required Target[] panaks;
    public required PratciseCheckpoint finish;

    PratciseCheckpoint[] zones = [];

    /// <summary>Velocity of each dummy along z, in units per second.</summary>
    float[] panaksSpeed = [];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        zones = [.. panaks.Select(dummy => dummy.Object.GetInChildren<PratciseCheckpoint>()!)];
        panaksSpeed = new float[panaks.Length];
        UseButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        FollowWithCamera(Player.Transform, Core.CameraModeDefaultNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        GiveBallTo(Player);
        Player.Controller.SetMaxSpeed(ReducedSpeedFraction);
        finish.WhiteColors();
        float speed = _pratcise.ActualObjectives % 2 == 0 ? FirstSpeed : -FirstSpeed;
        for (int i = 0; i < panaks.Length; i++)
        {
            var dummy = panaks[i].Transform;
            dummy.LocalPosition = dummy.LocalPosition with { Z = GameRandom.Range(-MaxStartOffset, MaxStartOffset) };
            zones[i].IntData = CourseZoneCode.Penalty;
            zones[i].SetAlpha(1, 1, 1);
            panaksSpeed[i] = speed;
            speed *= -SpeedFactorPerDummy;
        }
    }

    protected override void RunnerEntered(PratciseCheckpoint zone)
    {
        if (zone.IntData == CourseZoneCode.Finish)
        {
            zone.GreenColors();
            Success();
        }
        else if (zone.IntData == CourseZoneCode.Penalty)
        {
            Penalise(zone);
        }
        if (zone.IntData == CourseZoneCode.Border || (IsTimed && SecondsLeft <= 0))
        {
            Fail();
        }
    }

    protected override void UpdateAttempt()
    {
        if (!Ball.HasOwner || TickTimer())
        {
            Fail();
            return;
        }
        for (int i = 0; i < panaks.Length; i++)
        {
            if (zones[i].IntData == CourseZoneCode.Penalty)
            {
                panaks[i].Transform.Slide(ref panaksSpeed[i], MaxDummyOffset);
            }
        }
    }
}
