namespace Strikora.Minigames;

/// <summary>
/// Low free kicks at a triangle of cones. In a challenge for points, the cones are set up again for each shot;
/// otherwise the fallen ones are removed.
/// </summary>
public sealed class TargetShootCareer3 : KnockDownGame
{
    const int PointsPerCone = 15;
    const float MaxSidewaysShift = 3;

    /// <summary>Parent of the cones' positions. It moves sideways at random each time the cones are set up.</summary>
    public required Transform patternParent;

    /// <summary>Position of each cone.</summary>
    public required Transform[] patternTransforms;

    protected override float MaxShotSeconds => 3;

    bool IsForPoints => _challengeType == LevelChallengeType.Score;

    public override void UpdateCounter(Vector3 position)
    {
        if (!blockAll)
        {
            CountFallenTarget(position, IsForPoints ? PointsPerCone : 1);
        }
    }

    protected override void ResetTargets(bool isNewSeries)
    {
        if (!isNewSeries && !IsForPoints)
        {
            Array.ForEach(targets, cone => cone.Object.SetActive(!cone.IsMarked));
            return;
        }
        patternParent.Position = patternParent.Position with
        {
            Z = GameRandom.Range(-MaxSidewaysShift, MaxSidewaysShift),
        };
        foreach (var (cone, spot) in targets.Zip(patternTransforms))
        {
            cone.SetDefaultPos(spot.Position, spot.LocalAngles, blockMark: false);
        }
    }

    protected override void JudgeAttempt()
    {
        if (HaveAllFallen || !HasShotsLeft)
        {
            Report(success: HaveAllFallen);
            return;
        }
        StartNextShot();
    }
}
