namespace Strikora.Progression;

[Saved]
public sealed class LoCMatchProgressNode(int levelId, LoCMatchStage stage, int enemyTeamId)
    : CupMatchProgressNode(levelId, enemyTeamId)
{
    LoCMatchProgressNode()
        : this(0, LoCMatchStage.Unknown, 0) { }

    public LoCMatchStage Stage { get; private set; } = stage;
    public override CupMatchStage CupStage => (CupMatchStage)Stage;
}
