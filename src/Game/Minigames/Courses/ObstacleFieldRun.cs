namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble across the pitch between dummies that slide sideways, each faster than the one before.
/// </summary>
public sealed class ObstacleFieldRun : CourseChallenge
{
    public const float MaxDummyDistanceFromCentre = 20;

    const float MaxDummyStartDistanceFromCentre = 10;
    const float FirstDummySpeed = 15;
    const float SpeedFactorPerDummy = 1.2f;

    /// <summary>The dummies ("panáci" in Slovak), each with a penalty zone.</summary>
    public required Target[] panaks;
    public required PratciseCheckpoint finish;

    PratciseCheckpoint[] dummyZones = [];

    /// <summary>Velocity of each dummy along z, in units per second.</summary>
    float[] panaksSpeed = [];

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        dummyZones = [.. panaks.Select(dummy => dummy.Object.GetInChildren<PratciseCheckpoint>()!)];
        panaksSpeed = new float[panaks.Length];
        OfferButtons(LevelButtons.Special | LevelButtons.NoOpponents);
        FollowWithCamera(Player.Transform, Core.CameraModeDefaultNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        GiveBallTo(Player);
        Player.Controller.SetMaxSpeed(ReducedSpeedFraction);
        finish.WhiteColors();
        float speed = _pratcise.ActualObjectives % 2 == 0 ? FirstDummySpeed : -FirstDummySpeed;
        for (int i = 0; i < panaks.Length; i++)
        {
            var dummy = panaks[i].Transform;
            dummy.LocalPosition = dummy.LocalPosition with
            {
                Z = GameRandom.Range(-MaxDummyStartDistanceFromCentre, MaxDummyStartDistanceFromCentre),
            };
            dummyZones[i].IntData = CourseZoneCode.Penalty;
            dummyZones[i].SetAlpha(1, 1, 1);
            panaksSpeed[i] = speed;
            speed *= -SpeedFactorPerDummy;
        }
    }

    protected override void OnPlayerEnteredZone(PratciseCheckpoint zone)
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
            if (dummyZones[i].IntData == CourseZoneCode.Penalty)
            {
                panaks[i].Transform.Slide(ref panaksSpeed[i], MaxDummyDistanceFromCentre);
            }
        }
    }
}
