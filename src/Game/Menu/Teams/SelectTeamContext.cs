namespace Strikora.Menu;

/// <summary>The mode that asks for a team, and the teams that it offers first.</summary>
public sealed record SelectTeamContext(GameModeType Mode, TeamType TeamType, TeamTypeFlag Group)
{
    public static SelectTeamContext ForMode(GameModeType mode) =>
        mode switch
        {
            GameModeType.Copa => new(mode, TeamType.Nation, TeamTypeFlag.Copa),
            GameModeType.LOC => new(mode, TeamType.Club, TeamTypeFlag.LoC),
            GameModeType.Euro => new(mode, TeamType.Nation, TeamTypeFlag.Euro),
            GameModeType.Tournament => new(mode, TeamType.Nation, TeamTypeFlag.Europe),
            _ => new(mode, TeamType.Club, TeamTypeFlag.Europe),
        };
}
