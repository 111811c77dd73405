namespace Strikora.Menu;

/// <summary>The groups by which team lists are filtered: three regions, and the teams of each cup.</summary>
static class TeamGroups
{
    /// <summary>The regions, in the order in which the arrows change them.</summary>
    public static readonly TeamTypeFlag[] Regions = [TeamTypeFlag.Europe, TeamTypeFlag.America, TeamTypeFlag.Other];

    public static TeamTypeFlag Next(TeamTypeFlag region, bool increase)
    {
        int next = Array.IndexOf(Regions, region) + (increase ? 1 : -1);
        return Regions[(next + Regions.Length) % Regions.Length];
    }

    public static string TitleOf(TeamTypeFlag group) =>
        Loc.Get(
            group switch
            {
                TeamTypeFlag.Copa => "gamemode_copa",
                TeamTypeFlag.LoC => "gamemode_loc",
                TeamTypeFlag.Euro => "gamemode_euro",
                TeamTypeFlag.Europe => "label_europe",
                TeamTypeFlag.America => "label_america",
                _ => "label_others",
            }
        );
}
