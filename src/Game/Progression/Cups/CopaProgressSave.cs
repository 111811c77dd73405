namespace Strikora.Progression;

[Saved]
public sealed class CopaProgressSave : CupProgressSave
{
    CopaProgressSave() { }

    public CopaProgressSave(int numNodes, int version)
    {
        nodes = new CopaProgressNode[numNodes];
        Version = version;
    }

    public override int Version { get; }
    public override int MaxNumGroupMatches => 5;
    public override int MaxNumPlayoffMatches => 3;

    protected override CupProgressNode NewNode(int levelId) => new CopaProgressNode(levelId);

    protected override CupMatchProgressNode NewMatch(int levelId, CupMatchStage stage, int enemyTeam) =>
        new CopaMatchProgressNode(levelId, (CopaMatchStage)stage, enemyTeam);

    protected override CupMatchProgressNode?[] NewMatches(int count) => new CopaMatchProgressNode[count];
}
