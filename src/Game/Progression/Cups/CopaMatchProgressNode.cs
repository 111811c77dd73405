namespace Strikora.Progression;

[Saved]
public sealed class CopaMatchProgressNode(int levelId, CopaMatchStage stage, int enemyTeamId)
    : CupMatchProgressNode(levelId, enemyTeamId)
{
    CopaMatchProgressNode()
        : this(0, CopaMatchStage.Unknown, 0) { }

    public CopaMatchStage Stage { get; private set; } = stage;
    public override CupMatchStage CupStage => (CupMatchStage)Stage;
}
