namespace Strikora.Content;

/// <summary>Layouts of the two penalty levels, which only use the penalty spots of the stadium.</summary>
static class PenaltyPratciseLayout
{
    public static void BuildAttacking(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = true });

    public static void BuildDefending(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = false });
}
