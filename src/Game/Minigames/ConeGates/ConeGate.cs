using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>Two cones and the line between them, which lies along the gate's own x.</summary>
public sealed class ConeGate : Component
{
    public const float HalfWidth = 7;
    const float LineDepth = 1.6f;

    const float ZoneHeight = 10;
    const float ConeRoom = .5f;

    public required PratciseCheckpoint line;

    /// <summary>Kužeľ: a cone.</summary>
    public required PropRenderer kuzelLeft;
    public required PropRenderer kuzelRight;

    public Vector3 Position => Transform.Position;

    /// <param name="share">Of its full width.</param>
    public void UpdateGateSizes(float share)
    {
        line.SetSize(MathF.Max(.05f, 2 * share * (HalfWidth - ConeRoom)), ZoneHeight, LineDepth);
        kuzelLeft.Transform.LocalPosition = kuzelLeft.Transform.LocalPosition with { X = -share * HalfWidth };
        kuzelRight.Transform.LocalPosition = kuzelRight.Transform.LocalPosition with { X = share * HalfWidth };
    }

    public void SetAlpha(float alpha)
    {
        line.SetAlpha(PratciseCheckpoint.FullOutline * alpha, PratciseCheckpoint.FullFill * alpha, 0);
        kuzelLeft.Material.Colour = Colour.White.WithAlpha(alpha);
        kuzelRight.Material.Colour = Colour.White.WithAlpha(alpha);
    }

    public void Face(Vector3 place) => Transform.Rotation = Maths.Yaw(Maths.YawOf(place - Position));
}
