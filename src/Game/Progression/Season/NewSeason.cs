namespace Strikora.Progression;

/// <summary>The draw of a league: ten clubs from the player's part of the world, each of which meets the others once.</summary>
public static class NewSeason
{
    const int NumClubs = 10;
    const int Meetings = 1;
    const int Version = 2;

    /// <summary>Draws a league with a club, plays what comes before its first match, and takes the place of the old season's files.</summary>
    public static (SeasonProgress Table, SeasonSchedule Schedule) Begin(int myClub)
    {
        var clubs = Draw(myClub);
        var table = new SeasonProgress();
        var schedule = new SeasonSchedule();
        table.Create(NumClubs, clubs, myClub);
        schedule.CreateNew(NumClubs, clubs, Meetings, myClub);
        foreach (var game in schedule.Scheduler!.GetAllGamesUntil(null, schedule.GetGameByRound(1), myClub))
        {
            table.AutoPlayGame(game);
        }
        table.Sort();

        using var together = SafeFile.Together();
        schedule.SaveAll();
        table.SaveProgress();
        table.SaveStats();
        GameData.SetInt(Core.SeasonVersionKey, Version);
        GameData.ApplyChanges();
        return (table, schedule);
    }

    static TeamDefinition[] Draw(int myClub)
    {
        TeamDefinition[] clubs =
        [
            .. Database.Teams.GetTeamsByType(TeamType.Club, PoolOf(Database.Teams.GetTeamById(myClub))),
        ];
        Utils.Reshuffle(clubs);
        int mine = Array.FindIndex(clubs, c => c.ID == myClub);
        if (mine >= NumClubs)
        {
            (clubs[0], clubs[mine]) = (clubs[mine], clubs[0]);
        }
        return clubs;
    }

    /// <summary>Few clubs come from elsewhere: they play with the American ones.</summary>
    static TeamTypeFlag PoolOf(TeamDefinition? club) =>
        club == null ? TeamTypeFlag.None
        : club.HasType(TeamTypeFlag.Europe) ? TeamTypeFlag.Europe
        : club.HasType(TeamTypeFlag.America) ? TeamTypeFlag.America
        : club.HasType(TeamTypeFlag.Other) ? TeamTypeFlag.America | TeamTypeFlag.Other
        : TeamTypeFlag.None;
}
