namespace Strikora.Progression;

/// <summary>
/// Creates a season: ten clubs from the player's part of the world, each of which plays once against every other.
/// </summary>
public static class NewSeason
{
    internal const int NumClubs = 10;
    const int MatchesPerOpponent = 1;
    const int Version = 2;

    /// <summary>
    /// Draws a league for the player's club, simulates the matches before the player's first one, and replaces the save
    /// files of the old season.
    /// </summary>
    public static (SeasonProgress Table, SeasonSchedule Schedule) Begin(int myClub)
    {
        var clubs = DrawClubs(myClub);
        var table = new SeasonProgress();
        var schedule = new SeasonSchedule();
        table.Create(NumClubs, clubs, myClub);
        schedule.CreateNew(NumClubs, clubs, MatchesPerOpponent, myClub);
        foreach (var game in schedule.Scheduler!.GetAllGamesUntil(null, schedule.GetGameByRound(1), myClub))
        {
            table.AutoPlayGame(game);
        }
        table.Sort();

        using var together = SafeFile.BeginTransaction();
        schedule.SaveAll();
        table.SaveProgress();
        table.SaveStats();
        GameData.SetInt(Core.SeasonVersionKey, Version);
        GameData.ApplyChanges();
        return (table, schedule);
    }

    static TeamDefinition[] DrawClubs(int myClub)
    {
        TeamDefinition[] clubs =
        [
            .. Database.Teams.GetTeamsByType(TeamType.Club, OpponentRegionsOf(Database.Teams.GetTeamById(myClub))),
        ];
        Utils.Reshuffle(clubs);
        int mine = Array.FindIndex(clubs, c => c.ID == myClub);
        if (mine >= NumClubs)
        {
            (clubs[0], clubs[mine]) = (clubs[mine], clubs[0]);
        }
        return PutStrongestOpponentsLast([.. clubs.Take(NumClubs)], myClub);
    }

    /// <summary>
    /// Arranges the opponents so that the player meets the three weakest first and the three strongest last. Within
    /// each group of three, the order of the draw stays.
    /// </summary>
    static TeamDefinition[] PutStrongestOpponentsLast(TeamDefinition[] drawn, int myClub)
    {
        var draw = new SeasonScheduler(NumClubs, MatchesPerOpponent);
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

    /// <summary>
    /// Returns the regions from which a club's opponents come. The few clubs from outside Europe and America play
    /// against American ones.
    /// </summary>
    static TeamTypeFlag OpponentRegionsOf(TeamDefinition? club) =>
        club == null ? TeamTypeFlag.None
        : club.HasType(TeamTypeFlag.Europe) ? TeamTypeFlag.Europe
        : club.HasType(TeamTypeFlag.America) ? TeamTypeFlag.America
        : club.HasType(TeamTypeFlag.Other) ? TeamTypeFlag.America | TeamTypeFlag.Other
        : TeamTypeFlag.None;
}
