namespace Strikora.Progression;

/// <summary>Content of a cup's save file: the levels before the qualification, and the matches after it.</summary>
public abstract class CupProgressSave
{
    // Each cup stores its nodes in fields of its own, because the types and order of the fields are part of the save file's
    // format.
    protected abstract CupProgressNode?[]? LevelNodes { get; }
    protected abstract CupMatchProgressNode?[]? MatchNodes { get; }
    public abstract KitType KitType { get; set; }
    public abstract int AlternativeKitId { get; set; }
    public virtual int Version => 0;

    public abstract int MaxNumGroupMatches { get; }
    public abstract int MaxNumPlayoffMatches { get; }
    protected abstract CupProgressNode CreateNode(int levelId);
    protected abstract CupMatchProgressNode CreateMatch(int levelId, CupMatchStage stage, int enemyTeam);
    protected abstract void CreateEmptyMatches(int count);

    public int NumItems => LevelNodes?.Length ?? 0;
    public IEnumerable<CupProgressNode> Items => (LevelNodes ?? []).OfType<CupProgressNode>();
    public IEnumerable<CupMatchProgressNode> Matches => (MatchNodes ?? []).OfType<CupMatchProgressNode>();

    public CupProgressNode? GetItem(int id) =>
        Items.FirstOrDefault(n => n.LevelId == id) ?? Matches.FirstOrDefault(n => n.LevelId == id);

    public CupMatchProgressNode? GetMatch(int idx) =>
        MatchNodes != null && idx >= 0 && idx < MatchNodes.Length ? MatchNodes[idx] : null;

    public CupMatchProgressNode? FirstMatch => GetMatch(0);

    /// <summary>Adds a level; the first one is open from the start. Returns false if there is no room.</summary>
    public bool AddItem(int levelId)
    {
        int free = Array.IndexOf(LevelNodes ?? [], null);
        if (free < 0)
        {
            return false;
        }
        LevelNodes![free] = CreateNode(levelId);
        LevelNodes[free]!.Open = free == 0;
        return true;
    }

    /// <summary>Removes all matches and makes room for new ones and the trophy.</summary>
    public void CreateOrClearMatches(int numMatches) => CreateEmptyMatches(numMatches + 1);

    /// <summary>
    /// Adds a match. Returns false if there is no room, or if the stage already has its maximum number of matches.
    /// </summary>
    public bool AddTournamentMatch(int levelId, int enemyTeam, CupMatchStage stage, int maxMatches)
    {
        int free = Array.IndexOf(MatchNodes ?? [], null);
        if (free < 0 || MatchNodes!.Take(free).Count(m => m!.CupStage == stage) >= maxMatches)
        {
            return false;
        }
        MatchNodes![free] = CreateMatch(levelId, stage, enemyTeam);
        return true;
    }

    public bool AddGroupMatch(int levelId, int enemyTeam) =>
        AddTournamentMatch(levelId, enemyTeam, CupMatchStage.Group, MaxNumGroupMatches);

    public bool AddPlayoffMatch(int levelId, int enemyTeam) =>
        AddTournamentMatch(levelId, enemyTeam, CupMatchStage.PlayOff, MaxNumPlayoffMatches);

    public bool AddTrophy(int levelId) => AddTournamentMatch(levelId, 0, CupMatchStage.Trophy, 1);
}
