namespace Strikora.Match;

/// <summary>
/// The remaining difference between the previous view and the present one. It shrinks smoothly, so that the picture
/// swings over without a cut while play goes on.
/// </summary>
sealed class ViewTransition
{
    const float MinDurationSeconds = .9f;

    /// <summary>Max rotation in degrees per second, on average. A faster rotation is unpleasant to watch.</summary>
    const float MaxRotationSpeed = 70;

    Vector3 startOffset;
    Vector3 startRotation;
    float startExtraFieldOfView;
    float length = MinDurationSeconds;
    float time = MinDurationSeconds;

    /// <summary>Offset in units from the new view's position to where the camera still is.</summary>
    public Vector3 RemainingOffset => startOffset * RemainingFraction;

    /// <summary>Degrees by which the camera is still rotated away from the new view.</summary>
    public Vector3 RemainingRotation => startRotation * RemainingFraction;

    /// <summary>Degrees by which the field of view is still wider than in the new view.</summary>
    public float ExtraFieldOfView => startExtraFieldOfView * RemainingFraction;

    float RemainingFraction => 1 - Maths.SmoothStep(0, 1, time / length);

    /// <param name="offset">Offset in units from the new view's position to the old one's.</param>
    /// <param name="extraFieldOfView">Degrees by which the old field of view was wider.</param>
    public void Begin(Vector3 offset, Vector3 oldAngles, Vector3 newAngles, float extraFieldOfView)
    {
        this.startExtraFieldOfView = extraFieldOfView;
        this.startOffset = offset;
        startRotation = new(Maths.DeltaAngle(newAngles.X, oldAngles.X), Maths.DeltaAngle(newAngles.Y, oldAngles.Y), 0);
        length = MathF.Max(MinDurationSeconds, MathF.Abs(startRotation.Y) / MaxRotationSpeed);
        time = 0;
    }

    public void Update(float seconds) => time = MathF.Min(time + seconds, length);

    public void End() => time = length;
}
