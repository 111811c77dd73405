namespace Strikora.Minigames;

/// <summary>Free kicks at a wall of panels, four of which are lit. A hit switches a lit panel off.</summary>
public sealed class TargetShootCareer : PanelGame
{
    const int LitPanels = 4;

    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        if (_challengeType == LevelChallengeType.Attempts)
        {
            Fail();
        }
    }

    protected override void SetUpPanels()
    {
        var lit = checkpoints.OrderBy(_ => Chance.Value).Take(LitPanels).ToArray();
        foreach (var zone in checkpoints)
        {
            bool isLit = lit.Contains(zone);
            zone.IntData = isLit ? Open : Done;
            zone.GreenColors();
            zone.Object.SetActive(isLit);
        }
    }

    protected override void Hit(PratciseCheckpoint zone)
    {
        zone.IntData = Done;
        zone.PlayParticles();
        if (_challengeType != LevelChallengeType.Score)
        {
            ShowGain(zone, 1);
            Success(checkpoint: IsTimed && !EverythingIsHit);
        }
    }

    protected override void WatchShot()
    {
        if (endTimer < ShotSeconds)
        {
            return;
        }
        if (IsTimed)
        {
            Restart(first: false);
        }
        else if (_challengeType == LevelChallengeType.Attempts && BallCannotScore)
        {
            Fail();
        }
    }
}
