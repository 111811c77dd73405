namespace Strikora.Content;

/// <summary>Layouts of the two penalty levels. They add no objects, since the stadium already has penalty spots.</summary>
static class PenaltyPratciseLayout
{
    public static void BuildPenaltyTaking(SceneObject root) => root.Add(new PenaltyPratcise { isAttackingMode = true });

    public static void BuildPenaltySaving(SceneObject root) =>
        root.Add(new PenaltyPratcise { isAttackingMode = false });
}
