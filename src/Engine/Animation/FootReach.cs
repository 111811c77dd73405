namespace Engine.Animation;

/// <summary>Inverse kinematics for a foot: moves the foot of a recorded kick or tackle to the ball.</summary>
public sealed class FootReach(Skeleton skeleton)
{
    /// <summary>Seconds in which the foot returns to its position in the clip.</summary>
    const float FootReturnSeconds = .2f;

    // Lengths in metres, in the model's own space.
    const float MaxReach = .6f;
    const float BootHalfWidth = .05f;

    /// <summary>
    /// Length of the boot from the ankle to its tip, as a multiple of the distance from the ankle to the toe joint.
    /// </summary>
    const float BootLengthFactor = 1.8f;

    readonly Vector3[] positions = new Vector3[skeleton.Count];
    readonly Quaternion[] rotations = new Quaternion[skeleton.Count];
    readonly (int Thigh, int Shin, int Foot, int Toes)[] legs =
    [
        (
            skeleton.HumanoidBone("thigh.L"),
            skeleton.HumanoidBone("shin.L"),
            skeleton.HumanoidBone("foot.L"),
            skeleton.HumanoidBone("toes.L")
        ),
        (
            skeleton.HumanoidBone("thigh.R"),
            skeleton.HumanoidBone("shin.R"),
            skeleton.HumanoidBone("foot.R"),
            skeleton.HumanoidBone("toes.R")
        ),
    ];

    /// <summary>
    /// The foot that reaches (0 left, 1 right), its offset from the clip in metres, and the speed at which the offset
    /// shrinks.
    /// </summary>
    int side;
    Vector3 offset;
    Vector3 speed;

    /// <summary>The object to touch, such as a ball, and its radius in metres of the model.</summary>
    public Transform? Goal { get; set; }
    public float Radius { get; set; }

    /// <summary>
    /// With 0 the foot moves as in the clip, with 1 it touches the target; values in between move it part of the way.
    /// </summary>
    public float Weight { get; set; }

    internal void MoveFootToTarget(Pose pose, in Matrix4x4 modelToWorld, float seconds, bool wasHidden)
    {
        if (wasHidden)
        {
            offset = speed = default;
        }
        bool rests = offset.LengthSquared() < 1e-6f;
        if ((Weight <= 0 && rests) || !Matrix4x4.Invert(modelToWorld, out var inverse))
        {
            return;
        }
        pose.ComputeJoints(positions, rotations);
        if (Weight > 0 && Goal != null)
        {
            var goal = Vector3.Transform(Goal.Position, inverse);
            if (rests)
            {
                side = OffsetToTarget(0, goal).Length() < OffsetToTarget(1, goal).Length() ? 0 : 1;
            }
            offset = OffsetToTarget(side, goal) * Weight;
            speed = default;
        }
        else
        {
            InertialBlending.Decay(ref offset, ref speed, InertialBlending.DecayRate(FootReturnSeconds), seconds);
        }
        var (thigh, shin, foot, _) = legs[side];
        var hinge = Vector3.Transform(Vector3.UnitX, rotations[thigh]);
        TwoBoneIk.MoveEnd(pose, positions, rotations, (thigh, shin, foot), positions[foot] + offset, hinge);
    }

    /// <summary>The shortest vector from a boot to the target's surface.</summary>
    Vector3 OffsetToTarget(int side, Vector3 goal)
    {
        var ankle = positions[legs[side].Foot];
        var boot = (positions[legs[side].Toes] - ankle) * BootLengthFactor;
        float along = Maths.Clamp01(Vector3.Dot(goal - ankle, boot) / boot.LengthSquared());
        var toTarget = goal - ankle - boot * along;
        float length = toTarget.Length();
        return toTarget * (Math.Clamp(length - Radius - BootHalfWidth, 0, MaxReach) / MathF.Max(length, 1e-3f));
    }
}
