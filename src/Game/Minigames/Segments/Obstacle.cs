namespace Strikora.Minigames;

/// <summary>A segment of a course. It keeps its zones, props and gate in order; winning and losing are its level's matter.</summary>
public class Obstacle : Component
{
    public required ObstacleType ObstacleType { get; init; }

    /// <summary>A computer runner's way through it.</summary>
    public Transform[] Waypoints { get; init; } = [];

    public PratciseCheckpoint[] GoodCheckpoints { get; init; } = [];

    /// <summary>In a segment with a gate, the first is the gate's.</summary>
    public PratciseCheckpoint[] BadCheckpoints { get; init; } = [];
    public Target[] Targets { get; init; } = [];
    public Gate? Gate { get; init; }

    /// <summary>The runner in whose lane it lies.</summary>
    public Transform? PlayerTransform { get; private set; }

    /// <summary>Panák: the models of a dummy before and after it is hit.</summary>
    public string yellowPanakMesh = PropModels.Dummy;
    public string redPanakMesh = PropModels.KnockedDummy;

    /// <summary>The gate is still closed.</summary>
    protected bool gateActive = true;

    LevelChallengeType _challengeType;

    public virtual void Setup(PratciseData pratcise, LevelChallengeType challengeType, Transform player)
    {
        _challengeType = challengeType;
        PlayerTransform = player;
        SetParent(pratcise);
        foreach (var target in Targets)
        {
            target.SetDefaultPos();
        }
        Gate?.SetDefaultPos(Gate.Transform.Position, Gate.Transform.LocalAngles);
        ResetAll();
    }

    public void SetParent(PratciseData pratcise)
    {
        foreach (var zone in GoodCheckpoints.Concat(BadCheckpoints))
        {
            zone.Parent = pratcise;
            zone.ParentObstacle = this;
        }
        foreach (var target in Targets)
        {
            target.Parent = pratcise;
            target.ParentObstacle = this;
        }
        Gate?.Parent = pratcise;
        Gate?.ParentObstacle = this;
    }

    public virtual void ResetAll()
    {
        bool hasRewards =
            _challengeType is LevelChallengeType.Time or LevelChallengeType.Score
            || ObstacleType is ObstacleType.Coins or ObstacleType.Minigoal;
        foreach (var zone in GoodCheckpoints)
        {
            zone.WhiteColors();
            zone.IntData = CourseCode.Reward;
            zone.Object.SetActive(hasRewards);
        }
        foreach (var zone in BadCheckpoints)
        {
            zone.RedColors();
            zone.SetAlpha(1, 1, 1);
            zone.IntData = Math.Min(zone.IntData, CourseCode.Penalty);
            zone.Object.SetActive(true);
            Dress(zone.Transform, yellowPanakMesh);
        }
        foreach (var target in Targets)
        {
            target.ResetPosition();
        }
        Gate?.ResetPosition();
        gateActive = true;
    }

    /// <summary>Every frame of an attempt.</summary>
    public virtual void UpdateAll()
    {
        foreach (var target in Targets)
        {
            if (target.Transform.Position.Y < 0)
            {
                target.Transform.Position = target.Transform.Position.Flat();
            }
        }
    }

    /// <summary>The dummy that carries this zone turns red.</summary>
    public void PanakHit(Transform tr) => Dress(tr, redPanakMesh);

    /// <summary>The segment's task is over, done or not.</summary>
    public virtual void ObstacleState(bool fail) { }

    /// <summary>A coin has been taken, or the shot at the mini goal has gone wrong.</summary>
    public virtual void UpdateObstacle() { }

    /// <summary>False when it is down already.</summary>
    protected bool LowerGate()
    {
        if (!gateActive)
        {
            return false;
        }
        gateActive = false;
        if (BadCheckpoints is [var gateZone, ..])
        {
            gateZone.IntData = CourseCode.Used;
            gateZone.SetAlpha(0, 0, 0);
            Gate?.GateDown();
        }
        return true;
    }

    static void Dress(Transform zone, string model)
    {
        if (zone.Object.Get<PratciseCheckpoint>() is { CheckpointType: CheckpointType.Panak })
        {
            zone.Parent?.Object.Get<PropRenderer>()?.Model = model;
        }
    }
}
