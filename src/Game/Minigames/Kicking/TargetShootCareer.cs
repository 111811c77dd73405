namespace Strikora.Minigames;

/// <summary>Free kicks at a wall of panels, four of which are lit. A hit switches a lit panel off.</summary>
public sealed class TargetShootCareer : PanelGame
{
    const int NumLitPanels = 4;

    public override void CheckFlags(bool goal, bool behindGoal, bool aut)
    {
        if (_challengeType == LevelChallengeType.Attempts)
        {
            Fail();
        }
    }

    protected override void SetUpPanels()
    {
        var lit = checkpoints.OrderBy(_ => GameRandom.Value).Take(NumLitPanels).ToArray();
        foreach (var zone in checkpoints)
        {
            bool isLit = lit.Contains(zone);
            zone.IntData = isLit ? OpenPanelCode : DonePanelCode;
            zone.GreenColors();
            zone.Object.SetActive(isLit);
        }
    }

    protected override void HitPanel(PratciseCheckpoint zone)
    {
        zone.IntData = DonePanelCode;
        zone.PlayParticles();
        if (_challengeType != LevelChallengeType.Score)
        {
            ShowNumHitPanels(zone, 1);
            Success(checkpoint: IsTimed && !EverythingIsHit);
        }
    }

    protected override void UpdateShot()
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
