namespace Engine.Animation;

/// <summary>
/// A clip that for a while replaces the current state's pose, for the whole body or only above the hips, without moving the
/// figure.
/// </summary>
public sealed class Gesture(Skeleton skeleton)
{
    const float FadeInSeconds = .1f;
    const float FadeOutSeconds = .16f;

    readonly Pose own = new(skeleton);
    Clip? clip;
    Clip? other;
    float otherClipWeight;
    bool includesLegs;
    float weight;

    /// <summary>Playback position in the clip, in seconds.</summary>
    public float Time { get; private set; }

    /// <summary>Seconds of the clip that are left until the gesture has faded out.</summary>
    public float Left { get; private set; }

    public float PlaybackRate { get; set; } = 1;

    public void Play(Clip clip, float startSeconds, bool withLegs) => Play(clip, clip, 0, startSeconds, withLegs);

    /// <summary>Plays a blend of two clips of the same length.</summary>
    /// <param name="otherWeight">Weight of the second clip (0 to 1).</param>
    /// <param name="startSeconds">Seconds to skip at the beginning of the clips.</param>
    public void Play(Clip clip, Clip other, float otherWeight, float startSeconds, bool withLegs)
    {
        this.clip = clip;
        this.other = other;
        this.otherClipWeight = otherWeight;
        includesLegs = withLegs;
        Time = startSeconds;
        PlaybackRate = 1;
        Left = clip.DurationSeconds - startSeconds;
        weight = 0;
    }

    /// <summary>Fades the gesture out early, when the figure needs its whole body for something else.</summary>
    public void Stop() => Left = MathF.Min(Left, FadeOutSeconds * weight);

    internal void Update(float seconds)
    {
        Time += seconds * PlaybackRate;
        Left = MathF.Max(0, Left - seconds * PlaybackRate);
        weight = MathF.Min(weight + seconds / FadeInSeconds, MathF.Min(1, Left / FadeOutSeconds));
    }

    internal void BlendInto(Pose pose)
    {
        if (weight <= 0 || clip == null || other == null)
        {
            return;
        }
        own.Clear();
        own.Add(clip, 1 - otherClipWeight, Time / clip.DurationSeconds, mirrored: false);
        if (otherClipWeight > 0)
        {
            own.Add(other, otherClipWeight, Time / other.DurationSeconds, mirrored: false);
        }
        own.Normalise();
        float easedWeight = Maths.SmoothStep(0, 1, weight);
        for (int i = Skeleton.HipsBone; i < pose.Rotations.Length; i++)
        {
            bool isAbove = i > Skeleton.HipsBone && !skeleton.IsLegBone[i];
            if (includesLegs || isAbove)
            {
                pose.Rotations[i] = Maths.Slerp(pose.Rotations[i], own.Rotations[i], easedWeight);
            }
        }
        if (includesLegs)
        {
            pose.HipsOffset = Maths.Lerp(pose.HipsOffset, own.HipsOffset, easedWeight);
        }
    }
}
