namespace Strikora.Minigames;

/// <summary>A gate of two cones with a line between them. The line runs along the gate's local x axis.</summary>
public sealed class ConeGate : Component
{
    public const float HalfWidth = 7;
    const float LineThickness = 1.6f;

    const float ZoneHeight = 10;
    const float DistanceFromLineToCone = .5f;

    public required PratciseCheckpoint line;

    /// <summary>The two cones ("kužeľ" is Slovak for cone).</summary>
    public required PropRenderer kuzelLeft;
    public required PropRenderer kuzelRight;

    public Vector3 Position => Transform.Position;

    /// <param name="widthFraction">Fraction (0 to 1) of the gate's full width.</param>
    public void UpdateGateSizes(float widthFraction)
    {
        line.SetSize(
            MathF.Max(.05f, 2 * widthFraction * (HalfWidth - DistanceFromLineToCone)),
            ZoneHeight,
            LineThickness
        );
        kuzelLeft.Transform.LocalPosition = kuzelLeft.Transform.LocalPosition with { X = -widthFraction * HalfWidth };
        kuzelRight.Transform.LocalPosition = kuzelRight.Transform.LocalPosition with { X = widthFraction * HalfWidth };
    }

    public void SetAlpha(float alpha)
    {
        line.SetAlpha(PratciseCheckpoint.FullOutlineAlpha * alpha, PratciseCheckpoint.FullFillAlpha * alpha, 0);
        kuzelLeft.Material.Colour = Colour.White.WithAlpha(alpha);
        kuzelRight.Material.Colour = Colour.White.WithAlpha(alpha);
    }

    public void FaceTowards(Vector3 target) => Transform.Rotation = Maths.Yaw(Maths.YawOf(target - Position));
}
