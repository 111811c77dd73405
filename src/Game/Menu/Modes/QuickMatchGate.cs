namespace Strikora.Menu;

/// <summary>Says from when on the quick match is open: from the last trophy of the basics.</summary>
static class QuickMatchGate
{
    /// <summary>As long as nobody can play the career, nobody could win that trophy. To be set to false with the career's map.</summary>
    const bool EverybodyMayPlay = true;

    public static bool IsOpen(CareerProgress? career) =>
        EverybodyMayPlay || career != null && career.GetProgressById(Core.BasicsLastTrophyNodeId, out var trophy) && trophy.Open;
}
