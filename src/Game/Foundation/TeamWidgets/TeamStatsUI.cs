namespace Strikora.Foundation;

public sealed class TeamStatsUI
{
    public TeamStat attack = null!, midfield = null!, defense = null!;

    public void SetStats(TeamAttributes s)
    {
        attack.SetValue(s.Attack);
        midfield.SetValue(s.Midfield);
        defense.SetValue(s.Defense);
    }
}
