namespace Strikora.Progression;

/// <summary>A match of the player in a cup, or its trophy.</summary>
[Saved]
public abstract class CupMatchProgressNode(int levelId, int enemyTeamId) : CupProgressNode(levelId)
{
    /// <summary>0 until it is known.</summary>
    public int EnemyTeamId { get; private set; } = enemyTeamId;
    public int MyScore { get; private set; }
    public int TheirScore { get; private set; }
    public bool WasShootout { get; private set; }

    public abstract CupMatchStage CupStage { get; }

    public void SetEnemy(int e) => EnemyTeamId = e;

    public void SetScore(int myScore, int theirScore, bool wasShootout)
    {
        MyScore = myScore;
        TheirScore = theirScore;
        WasShootout = wasShootout;
        WasPlayed = true;
    }
}
