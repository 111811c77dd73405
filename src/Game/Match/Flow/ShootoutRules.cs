namespace Strikora.Match;

/// <summary>When a shoot-out is over.</summary>
public static class ShootoutRules
{
    const int Rounds = 5;

    /// <param name="round">From 1; the home team kicks first.</param>
    /// <param name="bothKicked">Both have had their kick of this round.</param>
    public static bool IsDecided(int round, bool bothKicked, int home, int away)
    {
        int ahead = Math.Abs(home - away);
        if (bothKicked)
        {
            return (round >= Rounds && ahead > 0) || (round == 4 && ahead >= 2) || (round == 3 && ahead >= 3);
        }
        if (round > Rounds)
        {
            return false;
        }
        int left = Rounds + 1 - round;
        return home > away ? ahead > left : ahead >= left && away > home;
    }
}
