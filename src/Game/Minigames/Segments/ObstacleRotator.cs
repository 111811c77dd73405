namespace Strikora.Minigames;

/// <summary>Bars that rotate around a centre in the lane.</summary>
public sealed class ObstacleRotator : Obstacle
{
    public required Transform collidersParent;
    public float rotateSpeed = PropMotion.BarDegreesPerSecond;

    /// <summary>Yaw of the bars at the start, in degrees; 0 for a random yaw.</summary>
    public float baseRotation;

    public override void ResetAll()
    {
        base.ResetAll();
        collidersParent.Rotation = Maths.Yaw(baseRotation == 0 ? GameRandom.Range(-90f, 90f) : baseRotation);
    }

    public override void UpdateAll()
    {
        base.UpdateAll();
        collidersParent.Spin(rotateSpeed * Time.Delta);
    }
}
