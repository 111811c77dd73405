namespace Strikora.Minigames;

/// <summary>A hit lights a dark panel and those above, below and beside it. The whole wall must be lit.</summary>
public sealed class TargetShootCareer4 : PanelGame
{
    public const int Columns = 4;

    /// <summary>How many shots there are; 0 lets them go on until the wall is lit.</summary>
    int MaxAttempts => _pratcise.ChallengeDef()?.NumAttempts ?? 0;

    /// <summary>The dark panels that a hit on this one would light, itself included.</summary>
    public PratciseCheckpoint[] LitBy(PratciseCheckpoint zone)
    {
        var (row, column) = Math.DivRem(Array.IndexOf(checkpoints, zone), Columns);
        return
        [
            .. checkpoints.Where(
                (other, i) => other.IntData == Open && Math.Abs(i / Columns - row) + Math.Abs(i % Columns - column) <= 1
            ),
        ];
    }

    /// <summary>Wherever the ball goes, it comes back in its time.</summary>
    public override void CheckFlags(bool goal, bool behindGoal, bool aut) { }

    protected override void SetUpPanels()
    {
        foreach (var zone in checkpoints)
        {
            zone.IntData = Open;
            zone.WhiteColors();
        }
    }

    protected override void Hit(PratciseCheckpoint zone)
    {
        var lit = LitBy(zone);
        foreach (var panel in lit)
        {
            panel.IntData = Done;
            panel.GreenColors();
        }
        zone.ps.Play();
        ShowGain(zone, lit.Length);
        if (EverythingIsHit)
        {
            Success();
        }
    }

    protected override void WatchShot()
    {
        if (endTimer < ShotSeconds || _challengeType == LevelChallengeType.Score)
        {
            return;
        }
        if (!IsTimed && _objectives == MaxAttempts)
        {
            Fail();
            return;
        }
        Success(checkpoint: true);
        if (!blockAll)
        {
            Restart(first: false);
        }
    }
}
