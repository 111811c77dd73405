namespace Strikora.Practice;

/// <summary>A level of the daily challenges or a cup, judged by time, score or attempts.</summary>
public abstract class DailyChallengePratcise : PratciseWithEmotions
{
    protected int _objectives;
    protected int _score;

    /// <summary>Seconds since the run began.</summary>
    protected float _timer;
    protected float _timeLimit;
    protected LevelChallengeType _challengeType;

    public override string LongDescription => _pratcise.ChallengeDef()?.LocalizedLongDescription ?? "";

    protected bool IsTimed => _challengeType == LevelChallengeType.Time;

    protected float TimeLeft => _timeLimit - _timer;

    protected override float Result => GetReward();

    public float GetReward() =>
        _challengeType switch
        {
            LevelChallengeType.Time => _timer,
            LevelChallengeType.Score => _score,
            LevelChallengeType.Attempts => _objectives,
            _ => 0,
        };

    public override void Init(PratciseDefinition def)
    {
        base.Init(def);
        var challenge = _pratcise.ChallengeDef();
        _challengeType = challenge?.Type ?? LevelChallengeType.Unknown;
        _timeLimit = IsTimed ? challenge!.GetRank(0)?.Threshold ?? 0 : 0;
    }

    public override void Restart(bool first)
    {
        base.Restart(first);
        if (first)
        {
            _objectives = 0;
            ResetScore();
            ResetTimer();
        }
    }

    protected void ResetScore()
    {
        _score = 0;
        _pratcise.UpdateScore(0);
    }

    protected void ResetTimer()
    {
        _timer = 0;
        _pratcise.UpdateTimer(_timeLimit);
    }

    /// <summary>Runs the clock of a timed challenge for one frame. True when its time is up.</summary>
    protected bool TickTimer()
    {
        if (!IsTimed)
        {
            return false;
        }
        _timer += Time.Delta;
        _pratcise.UpdateTimer(TimeLeft);
        return TimeLeft <= 0;
    }

    /// <summary>Adds points, or takes some, and lets the number float up from a place.</summary>
    protected void AddScore(int points, Vector3 position)
    {
        _score += points;
        _pratcise.UpdateScore(_score);
        _pratcise.CreateScoreText(position, points, points < 0 ? PratciseCheckpoint.red : PratciseCheckpoint.green);
    }
}
