namespace Strikora.Progression;

[Saved]
public sealed class EuroMatchProgressNode(int levelId, EuroMatchStage stage, int enemyTeamId)
    : CupMatchProgressNode(levelId, enemyTeamId)
{
    EuroMatchProgressNode()
        : this(0, EuroMatchStage.Unknown, 0) { }

    public EuroMatchStage Stage { get; private set; } = stage;
    public override CupMatchStage CupStage => (CupMatchStage)Stage;
}
