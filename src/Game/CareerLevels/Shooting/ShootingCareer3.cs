namespace Strikora.CareerLevels;

/// <summary>The user must hit a target that moves around in the goal's mouth.</summary>
public sealed class ShootingCareer3 : AimedShot
{
    // Corners of the upright rectangle in which the target's centre moves.
    static readonly Vector3 least = new(0, 3, -7.3f);
    static readonly Vector3 most = new(0, 4, 7.7f);

    public required PratciseCheckpoint targetCheckpoint;
    public float targetSpeed = 1;

    Vector3 middle;
    Vector3 targetDir;

    public override void Restart(bool first)
    {
        base.Restart(first);
        targetCheckpoint.Light();
        TargetSetup();
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        TargetMovement();
    }

    protected override void AttemptEnded(bool success) => targetCheckpoint.BurstOrRedden(success);

    void TargetSetup()
    {
        middle = AnyPlace();
        targetDir = (AnyPlace() - middle).Unit();
        PlaceTarget();

        static Vector3 AnyPlace() => new(0, Chance.Range(least.Y, most.Y), Chance.Range(least.Z, most.Z));
    }

    void TargetMovement()
    {
        middle += targetDir * targetSpeed * Time.Delta;
        targetDir.Y = Bounce(targetDir.Y, middle.Y, least.Y, most.Y);
        targetDir.Z = Bounce(targetDir.Z, middle.Z, least.Z, most.Z);
        PlaceTarget();

        static float Bounce(float direction, float place, float from, float to) =>
            place <= from || place >= to ? MathF.CopySign(direction, (from + to) / 2 - place) : direction;
    }

    /// <summary>
    /// Moves the target's zone. The position of an upright zone is the middle of its lower edge, not its centre.
    /// </summary>
    void PlaceTarget() =>
        targetCheckpoint.Transform.Position = new(
            targetCheckpoint.Position.X,
            middle.Y - targetCheckpoint.box.Size.Y / 2,
            middle.Z
        );
}
