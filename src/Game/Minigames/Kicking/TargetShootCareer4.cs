namespace Strikora.Minigames;

/// <summary>
/// Free kicks at a wall of dark panels, all of which must be lit. A hit lights a panel and those above, below and
/// beside it.
/// </summary>
public sealed class TargetShootCareer4 : PanelGame
{
    public const int PanelColumns = 4;

    /// <summary>Maximum number of shots; 0 for no limit.</summary>
    int MaxAttempts => _pratcise.ChallengeDef()?.NumAttempts ?? 0;

    /// <summary>The dark panels that a hit on the given panel would light, including that panel.</summary>
    public PratciseCheckpoint[] FindPanelsToLight(PratciseCheckpoint zone)
    {
        var (row, column) = Math.DivRem(Array.IndexOf(checkpoints, zone), PanelColumns);
        return
        [
            .. checkpoints.Where(
                (other, i) =>
                    other.IntData == OpenPanelCode
                    && Math.Abs(i / PanelColumns - row) + Math.Abs(i % PanelColumns - column) <= 1
            ),
        ];
    }

    /// <summary>Does nothing: wherever the ball goes, it returns after a fixed time.</summary>
    public override void CheckFlags(bool goal, bool behindGoal, bool aut) { }

    protected override void SetUpPanels()
    {
        foreach (var zone in checkpoints)
        {
            zone.IntData = OpenPanelCode;
            zone.WhiteColors();
        }
    }

    protected override void HitPanel(PratciseCheckpoint zone)
    {
        var lit = FindPanelsToLight(zone);
        foreach (var panel in lit)
        {
            panel.IntData = DonePanelCode;
            panel.GreenColors();
        }
        zone.ps.Play();
        ShowNumHitPanels(zone, lit.Length);
        if (EverythingIsHit)
        {
            Success();
        }
    }

    protected override void UpdateShot()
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
