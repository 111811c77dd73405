using Engine.Drawing;

namespace Strikora.Minigames;

/// <summary>A challenge in which the ball must go through a gate of two cones again and again, inside a marked area.</summary>
public abstract class ConeGateGame : DailyChallengePratcise
{
    // Codes that tell the level's zones apart.
    public const int GateLineCode = 1;
    public const int ForbiddenZoneCode = -1;
    public const int BorderZoneCode = -2;

    protected const int MaxPointsPerGate = 100;

    const int DefaultNumGates = 10;
    const float TextHeightAboveGate = 3;

    static readonly Colour orange = Colour.FromFloats(1, .65f, 0);

    public required PratciseCheckpoint zoneCheckpoint;
    public required ConeGate gate;

    /// <summary>Particles that burst along the gate's line when the ball has passed the gate correctly.</summary>
    public required ParticleSystem ps;

    /// <summary>Number of gates in this attempt that have been passed or missed.</summary>
    protected int _spawnedGatesCounter;

    /// <summary>Number of gates in a challenge for points.</summary>
    protected int MaxNumSpawns =>
        IsForPoints && _pratcise.ChallengeDef() is { NumObjectives: > 0 } def ? def.NumObjectives : DefaultNumGates;

    protected bool IsForPoints => _challengeType == LevelChallengeType.Score;

    /// <summary>
    /// Number of gates that the player must pass in a row if the challenge has neither points nor a time limit.
    /// </summary>
    protected abstract int GatesInARowToWin { get; }

    Vector3 PointsTextPosition => gate.Position + Vector3.UnitY * TextHeightAboveGate;

    public override void Restart(bool first)
    {
        base.Restart(first);
        _spawnedGatesCounter = 0;
        _objectives = 0;
        ResetScore();
        ResetTimer();
        if (_challengeType != LevelChallengeType.Attempts)
        {
            _pratcise.UpdateObjectives(0);
        }
        zoneCheckpoint.SetColors(PratciseCheckpoint.green);
        gate.Object.SetActive(true);
    }

    public override void Fail(bool checkpoint) => Report(success: false, force: true);

    protected override void OnAttemptEnded(bool success)
    {
        StopPlayers(_player);
        zoneCheckpoint.ShowResult(success);
        gate.Object.SetActive(!success);
    }

    protected void CountPassedGate(int points)
    {
        _spawnedGatesCounter++;
        _objectives++;
        GameSounds.PlayHit();
        ps.EmissionBoxSize = gate.line.box.Size with { Y = 0 };
        ps.Transform.SetPositionAndRotation(gate.Position, gate.Transform.Rotation);
        ps.Play();
        if (IsForPoints)
        {
            AddScore(points, PointsTextPosition);
            ReportFinishedGate();
            return;
        }
        _pratcise.CreateScoreText(PointsTextPosition, 1, PratciseCheckpoint.green);
        if (IsTimed || _objectives >= GatesInARowToWin)
        {
            Success(checkpoint: IsTimed);
        }
    }

    /// <summary>
    /// Counts a missed gate. In a challenge for points or time, play goes on with the next gate; otherwise the attempt ends.
    /// </summary>
    protected void CountMissedGate()
    {
        _spawnedGatesCounter++;
        GameSounds.PlayMiss();
        _pratcise.CreateScoreText(PointsTextPosition, 0, orange);
        if (IsForPoints)
        {
            ReportFinishedGate();
        }
        else if (!IsTimed)
        {
            Fail();
        }
    }

    void ReportFinishedGate() => Success(checkpoint: _spawnedGatesCounter < MaxNumSpawns);
}
