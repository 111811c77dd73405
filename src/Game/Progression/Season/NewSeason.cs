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
        return PutBestLast([.. clubs.Take(NumClubs)], myClub);
    }

    /// <summary>
    /// Changes the places of the others so that the player meets the three weakest of them first and the three best at the
    /// end. Among three, the draw decides.
    /// </summary>
    static TeamDefinition[] PutBestLast(TeamDefinition[] drawn, int myClub)
    {
        var draw = new SeasonScheduler(NumClubs, Meetings);
        draw.SetTeams(drawn);
        var opponents = drawn
            .Where(c => c.ID != myClub)
            .OrderBy(c => c.Stats.Overall)
            .Chunk(3)
            .SelectMany(three => three.OrderBy(c => Array.IndexOf(drawn, c)));
        TeamDefinition[] clubs = [.. drawn];
        foreach (var (i, opponent) in opponents.Index())
        {
            var game = draw.GetGameForRound(myClub, i + 1)!;
            int place = Array.FindIndex(
                drawn,
                c => c.ID != myClub && (c.ID == game.HomeTeamId || c.ID == game.AwayTeamId)
            );
            clubs[place] = opponent;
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
