namespace Strikora.Minigames;

/// <summary>
/// Bowling with training dummies as pins. In a challenge for points, the dummies are set up again for each shot;
/// otherwise the fallen ones are removed.
/// </summary>
public sealed class BowlingCareer : KnockDownGame
{
    /// <summary>Parent of the dummies' positions. It moves to a random position each time the dummies are set up.</summary>
    public required Transform patternParent;

    /// <summary>Position of each dummy.</summary>
    public required Transform[] pattern;

    protected override float MaxShotSeconds => 5;

    bool IsForPoints => _challengeType == LevelChallengeType.Score;

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        HideGoal();
    }

    public override void UpdateCounter(Vector3 position)
    {
        if (!blockAll)
        {
            CountFallenTarget(position, IsForPoints ? PointsPerTarget : 1);
        }
    }

    public override void UpdateObject(SceneObject obj) => obj.Get<PropRenderer>()!.Model = PropModels.KnockedOverDummy;

    protected override void ResetTargets(bool isNewSeries)
    {
        if (!isNewSeries && !IsForPoints)
        {
            Array.ForEach(targets, target => target.Object.SetActive(!target.IsMarked));
            return;
        }
        patternParent.Position = new(GameRandom.Range(50f, 60f), 0, GameRandom.Range(-3f, 3f));
        for (int i = 0; i < targets.Length; i++)
        {
            targets[i].SetDefaultPos(pattern[i].Position, pattern[i].LocalAngles, blockMark: false);
            targets[i].Get<PropRenderer>()!.Model = PropModels.Dummy;
        }
    }

    protected override void JudgeAttempt()
    {
        if (!HaveAllFallen && HasShotsLeft)
        {
            StartNextShot();
        }
        else
        {
            Report(success: HaveAllFallen);
        }
    }
}
