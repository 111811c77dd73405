namespace Strikora.Minigames;

/// <summary>
/// A challenge to dribble across the pitch between dummies that slide sideways, each faster than the one before.
/// </summary>
public sealed class ObstacleFieldRun : CourseChallenge
{
    public const float Reach = 20;

    const float StartReach = 10;
    const float FirstSpeed = 15;
    const float SpeedGrowth = 1.2f;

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
        UseButtons(LevelButtons.Special | LevelButtons.Unopposed);
        Follow(Player.Transform, Core.CameraModeDefaultNoTiltWithOffset);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        GiveBallTo(Player);
        Player.Controller.SetMaxSpeed(ReducedPace);
        finish.WhiteColors();
        float speed = _pratcise.ActualObjectives % 2 == 0 ? FirstSpeed : -FirstSpeed;
        for (int i = 0; i < panaks.Length; i++)
        {
            var dummy = panaks[i].Transform;
            dummy.LocalPosition = dummy.LocalPosition with { Z = Chance.Range(-StartReach, StartReach) };
            zones[i].IntData = CourseCode.Penalty;
            zones[i].SetAlpha(1, 1, 1);
            panaksSpeed[i] = speed;
            speed *= -SpeedGrowth;
        }
    }

    protected override void RunnerEntered(PratciseCheckpoint zone)
    {
        if (zone.IntData == CourseCode.Finish)
        {
            zone.GreenColors();
            Success();
        }
        else if (zone.IntData == CourseCode.Penalty)
        {
            Penalise(zone);
        }
        if (zone.IntData == CourseCode.Border || (IsTimed && TimeLeft <= 0))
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
            if (zones[i].IntData == CourseCode.Penalty)
            {
                panaks[i].Transform.Slide(ref panaksSpeed[i], Reach);
            }
        }
    }
}
