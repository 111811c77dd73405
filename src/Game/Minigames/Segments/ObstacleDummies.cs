namespace Strikora.Minigames;

/// <summary>
/// Dummies that slide across the lane, each faster than the one before. A dummy that has been hit stands still.
/// </summary>
public sealed class ObstacleDummies : Obstacle
{
    public const float MaxDummyDistanceFromCentre = 13;
    const float MaxDummyStartDistanceFromCentre = 8;
    const float Height = 2.85f;
    const float FirstDummySpeed = 12;
    const float SpeedIncreasePerDummy = 3;

    PratciseCheckpoint[] dummyZones = [];

    /// <summary>Velocity of each dummy along z, in units per second.</summary>
    float[] dummiesSpeed = [];

    public override void ResetAll()
    {
        base.ResetAll();
        dummyZones = [.. Targets.Select(dummy => dummy.Object.GetInChildren<PratciseCheckpoint>()!)];
        dummiesSpeed = new float[Targets.Length];
        int direction = GameRandom.Range(0, 2) == 1 ? 1 : -1;
        for (int i = 0; i < Targets.Length; i++)
        {
            var dummy = Targets[i].Transform;
            dummy.LocalPosition = new(
                dummy.LocalPosition.X,
                Height,
                GameRandom.Range(-MaxDummyStartDistanceFromCentre, MaxDummyStartDistanceFromCentre)
            );
            dummy.LocalRotation = Maths.Yaw(-90);
            Targets[i].SetDefaultPos();
            dummiesSpeed[i] = direction * (FirstDummySpeed + SpeedIncreasePerDummy * i);
            direction = -direction;
        }
    }

    public override void UpdateAll()
    {
        for (int i = 0; i < dummyZones.Length; i++)
        {
            if (dummyZones[i].IntData == CourseZoneCode.Penalty)
            {
                Targets[i].Transform.Slide(ref dummiesSpeed[i], MaxDummyDistanceFromCentre);
            }
        }
    }
}
