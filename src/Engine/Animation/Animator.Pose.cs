namespace Engine.Animation;

// The visible pose of the figure. Game code may rotate the root at once; the visible body follows smoothly, with steps.
partial class Animator
{
    /// <summary>Seconds without a pose after which a figure appears without blending from its old pose.</summary>
    const float MaxUnseenSeconds = .11f;

    Pose pose = null!;
    Pose earlier = null!;
    Pose drawnPose = null!;
    InertialBlending inertialBlending = null!;
    FootPlanting footPlanting = null!;
    readonly BodyFacing bodyFacing = new();

    /// <summary>Seconds of a transition that the pose has yet to begin; negative for none.</summary>
    float pendingFadeSeconds = -1;

    // Seconds since the last pose and since the last drawn one. A long frame advances several times but is drawn only
    // once.
    float secondsSincePose = MaxUnseenSeconds;
    float secondsSinceDrawn = MaxUnseenSeconds;

    int poseFrame = -1;
    int drawnFrame = -1;
    int bonesFrame = -1;
    Matrix4x4[] skinningMatrices = [];

    /// <summary>Yaw of the visible body in degrees.</summary>
    public float Heading => Transform.Angles.Y - BodyYawLag;

    /// <summary>
    /// Degrees by which the visible body stands rotated to the right of the root's forward direction. The game's rules
    /// only use the root.
    /// </summary>
    public float BodyYawOffset { get; set; }

    /// <summary>Degrees by which the visible body still has to rotate to match the root.</summary>
    float BodyYawLag => rootMotionReceiver != null ? bodyFacing.DegreesBehind(Transform) : 0;

    /// <summary>
    /// Returns where an object at the figure's feet is drawn, so that it rotates together with the visible body.
    /// </summary>
    public Vector3 RotateWithBody(Vector3 position) =>
        Transform.Position + Vector3.Transform(position - Transform.Position, Maths.Yaw(-BodyYawLag));

    /// <summary>Shows the next pose without blending from the last one, as needed after a camera cut.</summary>
    public void SkipBlending()
    {
        secondsSincePose = secondsSinceDrawn = MaxUnseenSeconds;
        poseFrame = drawnFrame = bonesFrame = -1;
        bodyFacing.SnapNextUpdate();
    }

    /// <summary>
    /// This frame's pose from the clips, computed on first use. The feet aren't yet held in place on the ground.
    /// </summary>
    public Pose Pose
    {
        get
        {
            if (poseFrame == frame)
            {
                return pose;
            }
            Evaluate(pose, 0);
            bool isNew = secondsSincePose >= MaxUnseenSeconds;
            if (pendingFadeSeconds >= 0 && !isNew)
            {
                Evaluate(earlier, secondsSincePose);
                inertialBlending.BeginBlend(pose, earlier, pendingFadeSeconds, secondsSincePose);
            }
            inertialBlending.Apply(pose, secondsSincePose, isNew);
            pendingFadeSeconds = -1;
            if (rootMotionReceiver != null)
            {
                // In the model's own axes, a positive yaw is to the left.
                pose.Rotations[0] = Maths.Yaw(BodyYawLag) * pose.Rotations[0];
            }
            Gaze.Apply(pose);
            Gesture.Apply(pose);
            HandReach.Apply(pose);
            secondsSincePose = 0;
            poseFrame = frame;
            return pose;
        }
    }

    /// <summary>This frame's pose as it is drawn: feet that stand keep their positions on the ground.</summary>
    public Pose PoseAt(Transform modelTransform)
    {
        if (rootMotionReceiver == null)
        {
            return Pose;
        }
        if (drawnFrame != frame)
        {
            drawnPose.CopyFrom(Pose);
            int top = TopLayer;
            var playhead = layerPlaybacks[top].Seen;
            bool isNew = secondsSinceDrawn >= MaxUnseenSeconds;
            var modelToWorld = modelTransform.ToWorldMatrix;
            footPlanting.Apply(drawnPose, modelToWorld, playhead, top > 0, secondsSinceDrawn, isNew);
            FootReach.Apply(drawnPose, modelToWorld, secondsSinceDrawn, isNew);
            secondsSinceDrawn = 0;
            drawnFrame = frame;
        }
        return drawnPose;
    }

    /// <summary>
    /// The skinning matrices of this frame's pose, one for each bone, transposed for the graphics card.
    /// </summary>
    public Matrix4x4[] SkinningMatricesAt(Transform modelTransform)
    {
        if (bonesFrame != frame)
        {
            PoseAt(modelTransform).ComputeSkinningMatrices(skinningMatrices);
            bonesFrame = frame;
        }
        return skinningMatrices;
    }

    /// <summary>Whether the legs are nearer to a state's mirrored first pose than to its normal one.</summary>
    internal bool IsMirroredPoseNearer(Playhead start)
    {
        var skeleton = Machine.Skeleton;
        Span<Vector3> currentJoints = stackalloc Vector3[skeleton.Count];
        Span<Vector3> startJoints = stackalloc Vector3[skeleton.Count];
        Span<Quaternion> rotations = stackalloc Quaternion[skeleton.Count];
        Evaluate(earlier, 0);
        earlier.ComputeJoints(currentJoints, rotations);
        Sample(earlier, start, 0);
        earlier.ComputeJoints(startJoints, rotations);
        float plain = 0;
        float mirrored = 0;
        for (int i = 0; i < skeleton.Count; i++)
        {
            if (skeleton.IsLegBone[i])
            {
                plain += Vector3.Distance(currentJoints[i], startJoints[i]);
                mirrored += Vector3.Distance(
                    currentJoints[i],
                    startJoints[skeleton.MirrorBones[i]] * new Vector3(-1, 1, 1)
                );
            }
        }
        return mirrored < plain;
    }

    /// <summary>The topmost layer that plays a clip. It hides all layers below.</summary>
    int TopLayer
    {
        get
        {
            int top = layerPlaybacks.Length - 1;
            while (top > 0 && layerPlaybacks[top].Seen.State.Motion == null)
            {
                top--;
            }
            return top;
        }
    }

    void Evaluate(Pose pose, float secondsAgo) => Sample(pose, layerPlaybacks[TopLayer].Seen, secondsAgo);

    static void Sample(Pose pose, Playhead playhead, float secondsAgo)
    {
        pose.Clear();
        for (int i = 0; i < playhead.Mix.Count; i++)
        {
            pose.Add(
                playhead.Mix.Clips[i].clip,
                playhead.Mix.Clips[i].share,
                playhead.Time - secondsAgo * playhead.CyclesPerSecond,
                playhead.IsMirrored
            );
        }
        pose.Normalise();
    }
}
