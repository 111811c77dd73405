namespace Strikora.Workshop;

public sealed class TeamStatsUI
{
    public required TeamStat attack;
    public required TeamStat midfield;
    public required TeamStat defense;

    public void SetStats(TeamAttributes s)
    {
        attack.SetValue(s.Attack);
        midfield.SetValue(s.Midfield);
        defense.SetValue(s.Defense);
    }
}
