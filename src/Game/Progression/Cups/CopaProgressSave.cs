namespace Strikora.Progression;

[Saved]
public sealed class CopaProgressSave : CupProgressSave
{
    readonly CopaProgressNode?[]? nodes;
    CopaMatchProgressNode?[]? matchNodes;

    CopaProgressSave() { }

    public CopaProgressSave(int numNodes, int version)
    {
        nodes = new CopaProgressNode[numNodes];
        Version = version;
    }

    public override int Version { get; }
    public override KitType KitType { get; set; }
    public override int AlternativeKitId { get; set; }
    public override int MaxNumGroupMatches => 5;
    public override int MaxNumPlayoffMatches => 3;
    protected override CupProgressNode?[]? LevelNodes => nodes;
    protected override CupMatchProgressNode?[]? MatchNodes => matchNodes;

    protected override CupProgressNode CreateNode(int levelId) => new CopaProgressNode(levelId);

    protected override CupMatchProgressNode CreateMatch(int levelId, CupMatchStage stage, int enemyTeam) =>
        new CopaMatchProgressNode(levelId, (CopaMatchStage)stage, enemyTeam);

    protected override void CreateEmptyMatches(int count) => matchNodes = new CopaMatchProgressNode[count];
}
