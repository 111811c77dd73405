namespace Strikora.Progression;

[Saved]
public sealed class LoCProgressSave : CupProgressSave
{
    readonly LoCProgressNode?[]? nodes;
    LoCMatchProgressNode?[]? matchNodes;

    LoCProgressSave() { }

    public LoCProgressSave(int numNodes, int version)
    {
        nodes = new LoCProgressNode[numNodes];
        Version = version;
    }

    public override KitType KitType { get; set; }
    public override int AlternativeKitId { get; set; }
    public override int Version { get; }
    public override int MaxNumGroupMatches => 0;
    public override int MaxNumPlayoffMatches => 7;
    protected override CupProgressNode?[]? LevelNodes => nodes;
    protected override CupMatchProgressNode?[]? MatchNodes => matchNodes;

    protected override CupProgressNode CreateNode(int levelId) => new LoCProgressNode(levelId);

    protected override CupMatchProgressNode CreateMatch(int levelId, CupMatchStage stage, int enemyTeam) =>
        new LoCMatchProgressNode(levelId, (LoCMatchStage)stage, enemyTeam);

    protected override void CreateEmptyMatches(int count) => matchNodes = new LoCMatchProgressNode[count];
}
