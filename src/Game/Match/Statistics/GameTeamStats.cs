namespace Strikora.Match;

/// <summary>One team's statistics of a match.</summary>
public sealed class GameTeamStats(TeamSide side)
{
    public static event Action<TeamSide, GameStatType, bool>? StatUpdated;

    int _shotsOffTarget;

    public TeamSide Side => side;
    public float GetPossessionTotal { get; private set; }
    public int GetShotsTotal { get; private set; }
    public int GetShotsOnTargetTotal => GetShotsTotal - _shotsOffTarget;
    public int GetPassesTotal { get; private set; }
    public int GetPassesCompleted { get; private set; }

    public void Pass(bool completed)
    {
        GetPassesTotal++;
        if (completed)
        {
            GetPassesCompleted++;
        }
        StatUpdated?.Invoke(side, GameStatType.Pass, completed);
    }

    public void Shot(bool onTarget)
    {
        GetShotsTotal++;
        if (!onTarget)
        {
            _shotsOffTarget++;
        }
    }

    public void Posession(float seconds) => GetPossessionTotal += seconds;

    public void Clear() => GetPossessionTotal = 0;
}
