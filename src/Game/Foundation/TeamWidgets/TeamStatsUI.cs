namespace Strikora.Foundation;

public sealed class TeamStatsUI
{
    public TeamStat attack = null!;
    public TeamStat midfield = null!;
    public TeamStat defense = null!;

    public void SetStats(TeamAttributes s)
    {
        attack.SetValue(s.Attack);
        midfield.SetValue(s.Midfield);
        defense.SetValue(s.Defense);
    }
}
