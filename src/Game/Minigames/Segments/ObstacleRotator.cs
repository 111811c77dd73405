namespace Strikora.Minigames;

/// <summary>Bars that turn about a hub in the lane.</summary>
public sealed class ObstacleRotator : Obstacle
{
    public required Transform collidersParent;
    public float rotateSpeed = PropMotion.BarSpeed;

    /// <summary>The bars' yaw at the start; 0 leaves it to chance.</summary>
    public float baseRotation;

    public override void ResetAll()
    {
        base.ResetAll();
        collidersParent.Rotation = Maths.Yaw(baseRotation == 0 ? Chance.Range(-90f, 90f) : baseRotation);
    }

    public override void UpdateAll()
    {
        base.UpdateAll();
        collidersParent.Spin(rotateSpeed * Time.Delta);
    }
}
