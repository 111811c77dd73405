namespace Strikora.Menu;

/// <summary>What the career opens of the quick match: the match itself with the last trophy of the basics, its special modes one by one.</summary>
static class QuickMatchGate
{
    /// <summary>As long as nobody can play the career, nobody could win any of it. To be set to false with the career's map.</summary>
    const bool EverybodyMayPlay = true;

    public static bool IsOpen(CareerProgress? career) =>
        EverybodyMayPlay || IsOpen(career, Core.BasicsLastTrophyNodeId);

    public static bool IsOpen(CareerProgress? career, DailyChallengeSpecialDefinition mode) =>
        career == null || IsOpen(career, mode.UniqueID);

    static bool IsOpen(CareerProgress? career, int node) =>
        career != null && career.GetProgressById(node, out var one) && one.Open;
}
