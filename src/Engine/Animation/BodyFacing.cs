namespace Engine.Animation;

/// <summary>
/// Yaw of a figure's visible body. Game code may rotate the figure abruptly; the visible body follows smoothly.
/// </summary>
sealed class BodyFacing
{
    const float FollowSeconds = .1f;

    const float MaxDegreesPerSecond = 480;

    /// <summary>
    /// Movement within a frame, in units, from which the game has placed the figure elsewhere, so that its body rotates at
    /// once.
    /// </summary>
    const float MinPlacementDistance = 1;

    float speed;
    Vector3 lastPosition;

    /// <summary>The visible body's yaw in degrees.</summary>
    public float Yaw { get; private set; }

    /// <summary>
    /// Degrees by which the visible body still has to rotate to match the root; 0 if the figure was just placed
    /// elsewhere.
    /// </summary>
    public float DegreesBehind(Transform root) => WasPlacedElsewhere(root) ? 0 : Maths.DeltaAngle(Yaw, root.Angles.Y);

    /// <summary>Makes the next update rotate the body at once, as if the figure had been placed elsewhere.</summary>
    public void SnapNextUpdate() => lastPosition = new(float.PositiveInfinity);

    bool WasPlacedElsewhere(Transform root) => Vector3.Distance(root.Position, lastPosition) > MinPlacementDistance;

    /// <param name="clipDegrees">
    /// Degrees by which the clip itself has rotated the root. The body follows these without delay.
    /// </param>
    /// <param name="yawOffset">Degrees to the right of the root's forward direction that the body should face.</param>
    public void Follow(Transform root, float clipDegrees, float yawOffset, float seconds)
    {
        float wanted = root.Angles.Y + yawOffset;
        if (WasPlacedElsewhere(root))
        {
            Yaw = wanted;
            speed = 0;
        }
        lastPosition = root.Position;
        Yaw += clipDegrees;
        float left = Math.Clamp(
            Maths.DeltaAngle(Yaw, wanted),
            -MaxDegreesPerSecond * FollowSeconds,
            MaxDegreesPerSecond * FollowSeconds
        );
        float step = Maths.SmoothDamp(0, left, ref speed, FollowSeconds, seconds);
        if (step * clipDegrees > 0)
        {
            step = MathF.CopySign(
                MathF.Min(MathF.Abs(step), MathF.Max(0, MaxDegreesPerSecond * seconds - MathF.Abs(clipDegrees))),
                step
            );
        }
        Yaw += step;
    }
}
