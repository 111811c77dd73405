namespace Strikora.Progression;

[Saved]
public sealed class EuroProgressSave : CupProgressSave
{
    readonly EuroProgressNode?[]? nodes;
    EuroMatchProgressNode?[]? matchNodes;

    EuroProgressSave() { }

    public EuroProgressSave(int numNodes) => nodes = new EuroProgressNode[numNodes];

    public override KitType KitType { get; set; }
    public override int AlternativeKitId { get; set; }
    public override int MaxNumGroupMatches => 3;
    public override int MaxNumPlayoffMatches => 4;
    protected override CupProgressNode?[]? LevelNodes => nodes;
    protected override CupMatchProgressNode?[]? MatchNodes => matchNodes;

    protected override CupProgressNode CreateNode(int levelId) => new EuroProgressNode(levelId);

    protected override CupMatchProgressNode CreateMatch(int levelId, CupMatchStage stage, int enemyTeam) =>
        new EuroMatchProgressNode(levelId, (EuroMatchStage)stage, enemyTeam);

    protected override void CreateEmptyMatches(int count) => matchNodes = new EuroMatchProgressNode[count];
}
