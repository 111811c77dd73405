namespace Strikora.Progression;

/// <summary>The league table.</summary>
public sealed class SeasonProgress : ContentProgress, ILeagueTable
{
    SeasonProgressTeam[] teams = [];
    bool loaded;

    protected override string StatsFile => Core.SeasonTeamStatsSaveFile;

    public int Size => teams.Length;

    /// <summary>The rows of the table, the best team first.</summary>
    public IEnumerable<SeasonProgressTeam> Teams => teams;

    /// <summary>Creates a table without results. The caller has to save it.</summary>
    public void Create(int size, IEnumerable<TeamDefinition> clubs, int myTeam)
    {
        teams = [.. clubs.Take(size).Select(c => new SeasonProgressTeam(c.ID))];
        CreateStats(myTeam, GameType.Season);
    }

    public SeasonProgressTeam? GetTeamById(int id) => Array.Find(teams, t => t.ClubId == id);

    /// <summary>Returns a club's position in the table, from 1, or 0 if it isn't in this league.</summary>
    public int GetPosition(int id) => Array.FindIndex(teams, t => t.ClubId == id) + 1;

    public int GetWeek(int id) => GetTeamById(id)?.NumMatches + 1 ?? 0;

    public bool SeasonWon(int id) => GetPosition(id) == 1;

    public void Sort() => Array.Sort(teams, new SeasonProgressComparer());

    public void SaveProgress() => Core.Save(Core.SeasonProgressSaveFile, teams);

    static bool IsValid(SeasonProgressTeam[] table) =>
        table.Length > 0 && table.All(row => Database.Teams.GetTeamById(row.ClubId) != null);

    public bool LoadProgress()
    {
        if (loaded)
        {
            return true;
        }
        loaded = SaveFile.Read(Core.SeasonProgressSaveFile, out SeasonProgressTeam[]? found, IsValid);
        if (loaded)
        {
            teams = found!;
        }
        return loaded;
    }
}
