namespace Engine.Animation;

/// <summary>
/// Finds the frames of a clip in which a foot stands on the ground: the foot is low, and hardly moves over the ground.
/// </summary>
sealed class GroundContactFinder(Skeleton skeleton, float scale)
{
    // Limits up to which a foot counts as standing: the height of its toes in metres, and their speed in metres per second.
    const float MaxStandingHeight = .05f;
    const float MaxStandingSpeed = .6f;

    readonly int[] toeBones = skeleton.IsHumanoid ? [skeleton["toes.L"], skeleton["toes.R"]] : [];

    /// <summary>Returns two values for each frame: whether the left foot stands, and whether the right foot does.</summary>
    /// <param name="speed">
    /// Metres per second at which the figure runs while it plays a clip that is animated in place.
    /// </param>
    public bool[] FindContacts(Clip clip, float speed)
    {
        int frames = clip.HipsOffsets.Length;
        var stands = new bool[frames * toeBones.Length];
        float seconds = clip.DurationSeconds / (frames - 1);
        float fastest = MaxStandingSpeed * seconds;
        float runsOn = clip.RootPositions == null ? speed * seconds : 0;
        for (int side = 0; side < toeBones.Length; side++)
        {
            var position = ToePosition(clip, 0, side);
            bool comesSlowly = true;
            for (int i = 0; i < frames; i++)
            {
                bool goesSlowly = true;
                var next = position;
                if (i < frames - 1)
                {
                    next = ToePosition(clip, i + 1, side);
                    var step = clip.RootMotionBetween(i / (frames - 1f), (i + 1) / (frames - 1f));
                    var ground = new Vector3(-step.Right, 0, step.Forward) / scale + new Vector3(0, 0, runsOn);
                    var moved = Vector3.Transform(next, Maths.Yaw(-step.Yaw)) + ground - position;
                    goesSlowly = moved.Flat().Length() < fastest;
                }
                stands[i * toeBones.Length + side] = position.Y < MaxStandingHeight && comesSlowly && goesSlowly;
                (position, comesSlowly) = (next, goesSlowly);
            }
        }
        return stands;
    }

    Vector3 ToePosition(Clip clip, int frame, int side)
    {
        var position = skeleton.JointOffsets[toeBones[side]];
        for (int bone = skeleton.ParentBones[toeBones[side]]; bone >= 0; bone = skeleton.ParentBones[bone])
        {
            position =
                Vector3.Transform(position, clip.Rotations[frame * skeleton.Count + bone])
                + skeleton.JointOffsets[bone];
            if (bone == Skeleton.HipsBone)
            {
                position += clip.HipsOffsets[frame];
            }
        }
        return position;
    }
}
