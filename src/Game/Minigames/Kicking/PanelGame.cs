namespace Strikora.Minigames;

/// <summary>Free kicks at a wall of panels in front of the goal.</summary>
public abstract class PanelGame : KickingGame
{
    /// <summary>Zone codes that tell which panels must still be hit.</summary>
    public const int OpenPanelCode = 1;
    public const int DonePanelCode = 2;

    /// <summary>Seconds after the kick when the ball returns to its spot, wherever it is.</summary>
    protected const float ShotSeconds = 2.5f;

    /// <summary>Zones of the panels, row by row.</summary>
    public required PratciseCheckpoint[] checkpoints;

    public bool EverythingIsHit =>
        checkpoints.Length > 0 && !Array.Exists(checkpoints, zone => zone.IntData == OpenPanelCode);

    protected override float ShootingArrowElevationDegrees => GameBase.DefaultElevation;

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            Array.ForEach(checkpoints, zone => zone.StopParticles());
            SetUpPanels();
        }
    }

    /// <summary>Counts the kicks, whose number decides the stars in a challenge judged by attempts.</summary>
    public override void Next()
    {
        _objectives += station.WasKicked ? 0 : 1;
        base.Next();
    }

    public override void UpdateProgress(PratciseCheckpoint checkpoint, SceneObject soccerPlayer)
    {
        if (!blockAll && soccerPlayer == Ball.Object && checkpoint.IntData == OpenPanelCode)
        {
            HitPanel(checkpoint);
        }
    }

    protected abstract void SetUpPanels();

    protected abstract void HitPanel(PratciseCheckpoint zone);

    protected override void OnTimeUp() => Fail();

    protected void ShowNumHitPanels(PratciseCheckpoint zone, int panels)
    {
        _pratcise.CreateScoreText(zone.Position + new Vector3(-2, 2, 0), panels, PratciseCheckpoint.green);
        GameSounds.PlayHit();
    }
}
