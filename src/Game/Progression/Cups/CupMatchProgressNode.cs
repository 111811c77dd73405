namespace Strikora.Progression;

/// <summary>Saved progress of a match on a cup's map. The trophy after the last match is stored in the same way.</summary>
[Saved]
public abstract class CupMatchProgressNode(int levelId, int enemyTeamId) : CupProgressNode(levelId)
{
    /// <summary>Id of the opposing team, or 0 until it is known.</summary>
    public int EnemyTeamId { get; private set; } = enemyTeamId;
    public int MyScore { get; private set; }
    public int TheirScore { get; private set; }
    public bool WasShootout { get; private set; }

    public abstract CupMatchStage CupStage { get; }

    public void SetEnemy(int enemyTeamId) => EnemyTeamId = enemyTeamId;

    public void SetScore(int myScore, int theirScore, bool wasShootout)
    {
        MyScore = myScore;
        TheirScore = theirScore;
        WasShootout = wasShootout;
        WasPlayed = true;
    }
}
