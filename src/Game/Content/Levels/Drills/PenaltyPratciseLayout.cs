namespace Strikora.Content;

/// <summary>Layouts of the two penalty levels. They add no objects, since the stadium already has penalty spots.</summary>
static class PenaltyPratciseLayout
{
    public static void BuildAttacking(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = true });

    public static void BuildDefending(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = false });
}
