namespace Strikora.CareerLevels;

/// <summary>The user must hit a target that moves around in the goal's mouth.</summary>
public sealed class ShootingCareer3 : AimedShot
{
    // Corners of the upright rectangle in which the target's centre moves.
    static readonly Vector3 minTargetCentre = new(0, 3, -7.3f);
    static readonly Vector3 maxTargetCentre = new(0, 4, 7.7f);

    public required PratciseCheckpoint targetCheckpoint;
    public float targetSpeed = 1;

    Vector3 targetCentre;
    Vector3 targetDir;

    public override void Restart(bool first)
    {
        base.Restart(first);
        targetCheckpoint.ShowAsTarget();
        TargetSetup();
    }

    protected override void UpdateAttempt()
    {
        base.UpdateAttempt();
        TargetMovement();
    }

    protected override void OnAttemptEnded(bool success) => targetCheckpoint.ShowShotResult(success);

    void TargetSetup()
    {
        targetCentre = AnyPlace();
        targetDir = (AnyPlace() - targetCentre).Normalised();
        PlaceTarget();

        static Vector3 AnyPlace() =>
            new(
                0,
                GameRandom.Range(minTargetCentre.Y, maxTargetCentre.Y),
                GameRandom.Range(minTargetCentre.Z, maxTargetCentre.Z)
            );
    }

    void TargetMovement()
    {
        targetCentre += targetDir * targetSpeed * Time.Delta;
        targetDir.Y = Bounce(targetDir.Y, targetCentre.Y, minTargetCentre.Y, maxTargetCentre.Y);
        targetDir.Z = Bounce(targetDir.Z, targetCentre.Z, minTargetCentre.Z, maxTargetCentre.Z);
        PlaceTarget();

        static float Bounce(float direction, float place, float from, float to) =>
            place <= from || place >= to ? MathF.CopySign(direction, (from + to) / 2 - place) : direction;
    }

    /// <summary>
    /// Places the target's zone so that its centre is at `targetCentre`. A zone's own position is the middle of its lower
    /// edge.
    /// </summary>
    void PlaceTarget() =>
        targetCheckpoint.Transform.Position = new(
            targetCheckpoint.Position.X,
            targetCentre.Y - targetCheckpoint.box.Size.Y / 2,
            targetCentre.Z
        );
}
