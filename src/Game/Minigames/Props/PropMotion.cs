namespace Strikora.Minigames;

/// <summary>Movements of the obstacles on a course.</summary>
public static class PropMotion
{
    /// <summary>Speed of rotating bars, in degrees per second.</summary>
    public const float BarDegreesPerSecond = 40;

    /// <summary>Rotates an object about its own vertical axis.</summary>
    public static void Spin(this Transform prop, float degrees) =>
        prop.LocalRotation = Quaternion.Normalize(prop.LocalRotation * Maths.Yaw(degrees));

    /// <summary>
    /// Slides an object along its parent's z axis for one frame. At the maximum distance from the centre, the velocity
    /// is reversed.
    /// </summary>
    public static void Slide(this Transform prop, ref float velocity, float maxDistance)
    {
        float z = prop.LocalPosition.Z + velocity * Time.Delta;
        if (MathF.Abs(z) > maxDistance)
        {
            z = MathF.CopySign(maxDistance, z);
            velocity = MathF.CopySign(velocity, -z);
        }
        prop.LocalPosition = prop.LocalPosition with { Z = z };
    }
}
