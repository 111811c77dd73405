namespace Strikora.Progression;

[Saved]
public sealed class EuroProgressSave : CupProgressSave
{
    EuroProgressSave() { }

    public EuroProgressSave(int numNodes) => nodes = new EuroProgressNode[numNodes];

    public override int MaxNumGroupMatches => 3;
    public override int MaxNumPlayoffMatches => 4;

    protected override CupProgressNode NewNode(int levelId) => new EuroProgressNode(levelId);

    protected override CupMatchProgressNode NewMatch(int levelId, CupMatchStage stage, int enemyTeam) =>
        new EuroMatchProgressNode(levelId, (EuroMatchStage)stage, enemyTeam);

    protected override CupMatchProgressNode?[] NewMatches(int count) => new EuroMatchProgressNode[count];
}
