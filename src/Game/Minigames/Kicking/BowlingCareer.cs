namespace Strikora.Minigames;

/// <summary>Skittles with training dummies. For points they are set up for each shot; otherwise the fallen are cleared away.</summary>
public sealed class BowlingCareer : KnockDownGame
{
    /// <summary>Carries the pattern, and stands elsewhere each time the dummies are set up.</summary>
    public required Transform patternParent;

    /// <summary>The place of each target.</summary>
    public required Transform[] pattern;

    protected override float LongestSeconds => 5;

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
            CountKnock(position, IsForPoints ? KnockPoints : 1);
        }
    }

    public override void UpdateObject(SceneObject obj) => obj.Get<PropRenderer>()!.Model = PropModels.KnockedDummy;

    protected override void ResetTargets(bool isNewSeries)
    {
        if (!isNewSeries && !IsForPoints)
        {
            Array.ForEach(targets, target => target.Object.SetActive(!target.IsMarked));
            return;
        }
        patternParent.Position = new(Chance.Range(50f, 60f), 0, Chance.Range(-3f, 3f));
        for (int i = 0; i < targets.Length; i++)
        {
            targets[i].SetDefaultPos(pattern[i].Position, pattern[i].LocalAngles, blockMark: false);
            targets[i].Get<PropRenderer>()!.Model = PropModels.Dummy;
        }
    }

    protected override void JudgeAttempt()
    {
        if (!AllAreDown && ShotsRemain)
        {
            NextShot();
        }
        else
        {
            Report(success: AllAreDown);
        }
    }
}
