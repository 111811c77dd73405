using Strikora.Menu;

namespace Strikora.Minigames;

/// <summary>A run from a start to a finish in which each mistake costs five seconds, or else fifty points.</summary>
public abstract class PenalisedRun : DailyChallengePratcise
{
    // The codes of its zones.
    public const int Finish = 2;
    public const int Good = 1;
    public const int Used = 0;
    public const int Bad = -1;
    public const int Border = -2;
    public const int LaneEnd = -3;

    const int PenaltySeconds = 5;
    const int PenaltyPoints = 50;
    const float TopSpeed = .85f;
    const float TextHeight = 3;

    public required Transform startPosition;
    public required PratciseCheckpoint endCheckpoint;
    public required Effects[] arrows;

    protected int scoreLost;

    /// <summary>So many points have been lost that the attempt is.</summary>
    protected abstract bool IsOutOfPoints { get; }

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        AddPlayer().Controller.SetMaxSpeed(TopSpeed);
        Camera.Setup(Core.CameraModeHigherNoTiltWithOffset);
        Camera.SetTarget(Player.Transform);
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            GuideArrows.Show(arrows);
        }
        scoreLost = 0;
        ResetScore();
        ResetTimer();
        PlaceFigure(Player, startPosition);
        endCheckpoint.WhiteColors();
    }

    public override void Play()
    {
        base.Play();
        GuideArrows.FadeOut(arrows);
    }

    public override void Fail(bool checkpoint) => Report(success: false, force: true);

    protected override void AttemptEnded(bool success)
    {
        StopFigures(_player);
        StopFigures(_enemyPlayer);
        endCheckpoint.ShowResult(success);
    }

    /// <summary>A bad zone counts once, and then fades.</summary>
    protected static void UseUp(PratciseCheckpoint zone)
    {
        zone.IntData = Used;
        zone.SetAlpha(.25f, .125f, 1);
    }

    protected void Penalise(Vector3 place)
    {
        var above = place + Vector3.UnitY * TextHeight;
        GameSounds.Miss();
        if (IsTimed)
        {
            _timer += PenaltySeconds;
            _pratcise.CreateScoreText(above, $"-{PenaltySeconds}s", PratciseCheckpoint.red);
            return;
        }
        scoreLost += PenaltyPoints;
        AddScore(-PenaltyPoints, above);
        if (IsOutOfPoints)
        {
            Fail();
        }
    }
}
