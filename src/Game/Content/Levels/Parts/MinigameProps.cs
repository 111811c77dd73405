using Strikora.Minigames;

namespace Strikora.Content;

/// <summary>Adds gates and mini goals to a level's layout.</summary>
static class MinigameProps
{
    const float GateWidth = 12;
    public const float MiniGoalWidth = 8;
    public const float MiniGoalHeight = 4;

    const float GateHeight = 4;
    const float GateMass = 50;
    const float MiniGoalDepth = 3;
    const float NetThickness = .3f;

    static readonly Surface netSurface = new() { BounceCombineRule = CombineRule.Minimum, Friction = 1 };

    /// <summary>
    /// Adds a gate across a course. When the gate is lowered, it tips over in the direction that it faces.
    /// </summary>
    public static Gate AddGate(this SceneObject parent, float x, float z, float yaw = 90)
    {
        var gate = parent.AddProp("gate", new(x, 0, z), yaw).Object;
        var box = gate.Add(
            new BoxCollider { Size = new(GateWidth, GateHeight, 1), Center = new(0, GateHeight / 2, 0) }
        );
        gate.Add(
            new RigidBody
            {
                Mass = GateMass,
                FreezeRotation = true,
                IsKinematic = true,
            }
        );
        var size = new Vector2(1.6f * GateWidth, 4);
        var shadow = GroundMarks.AddMark(
            gate.Transform,
            "Shadow",
            GroundMarks.SoftShadow,
            Colour.Black,
            size,
            new(0, .05f, 0)
        );
        return gate.Add(new Gate { boxCollider = box, shadow = shadow.Hidden() });
    }

    /// <summary>
    /// Adds a mini goal whose net stops the ball. Its position is the middle of its goal line, and its mouth faces
    /// forwards.
    /// </summary>
    public static Transform AddMiniGoal(this SceneObject parent, float x, float z, float yaw = -90)
    {
        const float side = (MiniGoalWidth + NetThickness) / 2;
        const float middle = MiniGoalHeight / 2;
        var goal = parent.AddProp("goal_small", new(x, 0, z), yaw).Object;
        goal.Add<SmallNetRenderer>();
        AddNet(goal, new(-side, middle, -MiniGoalDepth / 2), new(NetThickness, MiniGoalHeight, MiniGoalDepth));
        AddNet(goal, new(side, middle, -MiniGoalDepth / 2), new(NetThickness, MiniGoalHeight, MiniGoalDepth));
        AddNet(goal, new(0, middle, .5f - MiniGoalDepth), new(MiniGoalWidth, MiniGoalHeight, NetThickness));
        AddNet(goal, new(0, MiniGoalHeight + NetThickness / 2, -1.2f), new(MiniGoalWidth, NetThickness, 2.6f));
        return goal.Transform;
    }

    /// <summary>
    /// Adds an upright zone just inside a mini goal, which a ball can reach only through the goal's mouth.
    /// </summary>
    public static PratciseCheckpoint AddMouthZone(this Transform miniGoal, int code)
    {
        var zone = miniGoal.Object.AddUprightZone(code, new(0, 0, -.8f), MiniGoalWidth - .4f, MiniGoalHeight - .2f);
        zone.Transform.LocalRotation = Maths.Yaw(90);
        zone.CheckpointType = CheckpointType.Minigoal;
        return zone;
    }

    static void AddNet(SceneObject goal, Vector3 centre, Vector3 size) =>
        goal.Add(
            new BoxCollider
            {
                Center = centre,
                Size = size,
                Surface = netSurface,
            }
        );
}
