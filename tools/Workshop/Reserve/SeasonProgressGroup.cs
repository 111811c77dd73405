namespace Strikora.Workshop;

/// <summary>
/// A group whose teams play a small league. An odd number of teams is made even by an empty place: the team that would
/// play against it has no match in that round.
/// </summary>
public sealed class SeasonProgressGroup : ILeagueTable
{
    readonly SeasonProgressTeam?[] teams;
    readonly bool isOddNumberOfTeams;
    SeasonScheduleGame[] games = [];

    public SeasonProgressGroup(int groupNum, int numTeams)
    {
        GroupNum = groupNum;
        isOddNumberOfTeams = numTeams % 2 == 1;
        teams = new SeasonProgressTeam?[numTeams + numTeams % 2];
        Scheduler = new(teams.Length, Core.TournamentNumMutualMatches);
    }

    public int GroupNum { get; }
    public int NumTeams { get; private set; }
    public SeasonScheduler Scheduler { get; }
    public bool IsFull => NumTeams == teams.Length;
    public IEnumerable<SeasonProgressTeam> Teams => teams.OfType<SeasonProgressTeam>();

    public void AddTeam(int id)
    {
        if (IsFull)
        {
            return;
        }
        teams[NumTeams++] = new(id, GroupNum);
        Scheduler.AddTeam(id);
    }

    /// <summary>
    /// Adds the empty place if a team is missing, and lists the matches of the player's team if it plays in this group.
    /// </summary>
    public void UpdateGroup(int myTeam)
    {
        if (!IsFull)
        {
            AddTeam(0);
        }
        if (IsMyGroup(myTeam))
        {
            games =
            [
                .. Enumerable.Range(1, Scheduler.NumRounds).Select(round => Scheduler.GetGameForRound(myTeam, round)!),
            ];
        }
    }

    public SeasonScheduleGame? GetGameByRound(int round) => games.ElementAtOrDefault(round - 1);

    public IEnumerable<SeasonScheduleGame> AllGames => games.Where(g => !g.IsDummy);
    public int NumGames => isOddNumberOfTeams ? games.Length - 2 : games.Length;
    public bool AllMatchesFinished =>
        Teams.All(t =>
            t.ClubId <= 0
            || t.NumMatches == Core.TournamentNumMutualMatches * (teams.Length - (isOddNumberOfTeams ? 2 : 1))
        );

    public SeasonProgressTeam? GetTeamByPosition(int pos) => teams.ElementAtOrDefault(pos - 1);

    public SeasonProgressTeam? GetTeamById(int id) => Teams.FirstOrDefault(t => t.ClubId == id);

    public bool IsMyGroup(int id) => GetTeamById(id) != null;

    public void Sort() => Array.Sort(teams, new SeasonProgressComparer());

    public string GroupName => GroupNumToName(GroupNum);
    public string FullGroupName => GroupNumToFullName(GroupNum);

    /// <summary>Returns the letter of a group: A for 1.</summary>
    public static string GroupNumToName(int num) => ((char)('A' + num - 1)).ToString();

    public static string GroupNumToFullName(int num) => $"{Loc.Get("tournament_group")} {GroupNumToName(num)}";

    public override string ToString() => string.Join('\n', Teams.Select(t => t.ClubId));
}
