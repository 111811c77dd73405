namespace Strikora.Progression;

/// <summary>A cup as it stands in its save file: the levels before the gate, and the matches behind it.</summary>
[Saved]
public abstract class CupProgressSave
{
    protected CupProgressNode?[]? nodes;
    protected CupMatchProgressNode?[]? matchNodes;

    public KitType KitType { get; set; }
    public int AlternativeKitId { get; set; }
    public virtual int Version => 0;

    public abstract int MaxNumGroupMatches { get; }
    public abstract int MaxNumPlayoffMatches { get; }
    protected abstract CupProgressNode NewNode(int levelId);
    protected abstract CupMatchProgressNode NewMatch(int levelId, CupMatchStage stage, int enemyTeam);
    protected abstract CupMatchProgressNode?[] NewMatches(int count);

    public int NumItems => nodes?.Length ?? 0;
    public IEnumerable<CupProgressNode> Items => (nodes ?? []).OfType<CupProgressNode>();
    public IEnumerable<CupMatchProgressNode> Matches => (matchNodes ?? []).OfType<CupMatchProgressNode>();

    public CupProgressNode? GetItem(int id) =>
        Items.FirstOrDefault(n => n.LevelId == id) ?? Matches.FirstOrDefault(n => n.LevelId == id);

    public CupMatchProgressNode? GetMatch(int idx) =>
        matchNodes != null && idx >= 0 && idx < matchNodes.Length ? matchNodes[idx] : null;

    public CupMatchProgressNode? FirstMatch => GetMatch(0);

    /// <summary>The first level is open from the start. False when there is no room.</summary>
    public bool AddItem(int levelId)
    {
        int free = Array.IndexOf(nodes ?? [], null);
        if (free < 0)
        {
            return false;
        }
        nodes![free] = NewNode(levelId);
        nodes[free]!.Open = free == 0;
        return true;
    }

    /// <summary>Empty places for so many matches and the trophy.</summary>
    public void CreateOrClearMatches(int numMatches) => matchNodes = NewMatches(numMatches + 1);

    /// <summary>False when there is no room, or as many matches of this stage as there may be.</summary>
    public bool AddTournamentMatch(int levelId, int enemyTeam, CupMatchStage stage, int maxMatches)
    {
        int free = Array.IndexOf(matchNodes ?? [], null);
        if (free < 0 || matchNodes!.Take(free).Count(m => m!.CupStage == stage) >= maxMatches)
        {
            return false;
        }
        matchNodes![free] = NewMatch(levelId, stage, enemyTeam);
        return true;
    }

    public bool AddGroupMatch(int levelId, int enemyTeam) =>
        AddTournamentMatch(levelId, enemyTeam, CupMatchStage.Group, MaxNumGroupMatches);

    public bool AddPlayoffMatch(int levelId, int enemyTeam) =>
        AddTournamentMatch(levelId, enemyTeam, CupMatchStage.PlayOff, MaxNumPlayoffMatches);

    public bool AddTrophy(int levelId) => AddTournamentMatch(levelId, 0, CupMatchStage.Trophy, 1);
}
