namespace Strikora.Progression;

/// <summary>What one player did in this match.</summary>
public sealed class PlayerMatchStats
{
    public int goals;
    public int assists;
}
