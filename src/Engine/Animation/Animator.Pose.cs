namespace Engine.Animation;

// Computes the figure's visible pose. If game code rotates the figure abruptly, the visible body follows smoothly, foot by
// foot.
partial class Animator
{
    /// <summary>Seconds after which a figure that wasn't drawn shows its next pose at once, without blending.</summary>
    const float MaxUnseenSeconds = .11f;

    Pose pose = null!;
    Pose earlier = null!;
    Pose drawnPose = null!;
    InertialBlending inertialBlending = null!;
    FootPlanting footPlanting = null!;
    readonly BodyFacing bodyFacing = new();

    /// <summary>Duration in seconds of the fade that starts with the next pose; negative for no fade.</summary>
    float pendingFadeSeconds = -1;

    // Seconds since a pose was last computed, and since one was last drawn.
    float secondsSincePose = MaxUnseenSeconds;
    float secondsSinceDrawn = MaxUnseenSeconds;

    int lastPoseFrame = -1;
    int lastDrawnFrame = -1;
    int lastSkinnedFrame = -1;
    Matrix4x4[] skinningMatrices = [];

    /// <summary>Yaw of the visible body in degrees.</summary>
    public float Heading => Transform.Angles.Y - BodyYawLag;

    /// <summary>
    /// Degrees by which the visible body faces further right than the figure's object. Changes only the picture, not the
    /// game.
    /// </summary>
    public float BodyYawOffset { get; set; }

    /// <summary>Degrees by which the visible body still has to rotate to match the root.</summary>
    float BodyYawLag => rootMotionReceiver != null ? bodyFacing.DegreesBehind(Transform) : 0;

    /// <summary>
    /// Rotates a position about the figure, so that an object at its feet, such as the ball, follows the visible body.
    /// </summary>
    public Vector3 RotateWithBody(Vector3 position) =>
        Transform.Position + Vector3.Transform(position - Transform.Position, Maths.Yaw(-BodyYawLag));

    /// <summary>Shows the next pose without blending from the last one, as needed after a camera cut.</summary>
    public void SkipBlending()
    {
        secondsSincePose = secondsSinceDrawn = MaxUnseenSeconds;
        lastPoseFrame = lastDrawnFrame = lastSkinnedFrame = -1;
        bodyFacing.SnapNextUpdate();
    }

    /// <summary>
    /// This frame's pose from the clips, computed on first use. Standing feet may still slide;
    /// <see cref="PoseWithPlantedFeet"/> corrects them.
    /// </summary>
    public Pose Pose
    {
        get
        {
            if (lastPoseFrame == frame)
            {
                return pose;
            }
            SampleTopLayer(pose, 0);
            bool isNew = secondsSincePose >= MaxUnseenSeconds;
            if (pendingFadeSeconds >= 0 && !isNew)
            {
                SampleTopLayer(earlier, secondsSincePose);
                inertialBlending.BeginBlend(pose, earlier, pendingFadeSeconds, secondsSincePose);
            }
            inertialBlending.BlendInto(pose, secondsSincePose, isNew);
            pendingFadeSeconds = -1;
            if (rootMotionReceiver != null)
            {
                // In the model's own axes a positive yaw points to the left, so the lag isn't negated.
                pose.Rotations[0] = Maths.Yaw(BodyYawLag) * pose.Rotations[0];
            }
            Gaze.TurnHead(pose);
            Gesture.BlendInto(pose);
            HandReach.MoveHandsToTarget(pose);
            secondsSincePose = 0;
            lastPoseFrame = frame;
            return pose;
        }
    }

    /// <summary>This frame's pose as it is drawn: feet that stand keep their positions on the ground.</summary>
    public Pose PoseWithPlantedFeet(Transform modelTransform)
    {
        if (rootMotionReceiver == null)
        {
            return Pose;
        }
        if (lastDrawnFrame != frame)
        {
            drawnPose.CopyFrom(Pose);
            int top = TopLayerIndex;
            var playhead = layerPlaybacks[top].Seen;
            bool isNew = secondsSinceDrawn >= MaxUnseenSeconds;
            var modelToWorld = modelTransform.ToWorldMatrix;
            footPlanting.PlantFeet(drawnPose, modelToWorld, playhead, top > 0, secondsSinceDrawn, isNew);
            FootReach.MoveFootToTarget(drawnPose, modelToWorld, secondsSinceDrawn, isNew);
            secondsSinceDrawn = 0;
            lastDrawnFrame = frame;
        }
        return drawnPose;
    }

    /// <summary>The skinning matrices of this frame's pose, one for each bone, transposed for the graphics card.</summary>
    public Matrix4x4[] SkinningMatricesAt(Transform modelTransform)
    {
        if (lastSkinnedFrame != frame)
        {
            PoseWithPlantedFeet(modelTransform).ComputeSkinningMatrices(skinningMatrices);
            lastSkinnedFrame = frame;
        }
        return skinningMatrices;
    }

    /// <summary>Whether the legs are nearer to a state's mirrored first pose than to its normal one.</summary>
    internal bool ShouldStartMirrored(Playhead start)
    {
        var skeleton = Machine.Skeleton;
        Span<Vector3> currentJoints = stackalloc Vector3[skeleton.Count];
        Span<Vector3> startJoints = stackalloc Vector3[skeleton.Count];
        Span<Quaternion> rotations = stackalloc Quaternion[skeleton.Count];
        SampleTopLayer(earlier, 0);
        earlier.ComputeJoints(currentJoints, rotations);
        SamplePlayhead(earlier, start, 0);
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

    /// <summary>Index of the topmost layer that plays a clip. This layer hides all layers below.</summary>
    int TopLayerIndex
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

    void SampleTopLayer(Pose pose, float secondsAgo) =>
        SamplePlayhead(pose, layerPlaybacks[TopLayerIndex].Seen, secondsAgo);

    static void SamplePlayhead(Pose pose, Playhead playhead, float secondsAgo)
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
