namespace Strikora.Content;

/// <summary>A penalty needs nothing but the stadium's own spots.</summary>
static class PenaltyPratciseLayout
{
    public static void BuildAttacking(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = true });

    public static void BuildDefending(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = false });
}
