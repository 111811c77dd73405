namespace Strikora.Progression;

/// <summary>
/// Decides which teams meet in which round, for any even number of teams. The teams form a circle in which all but the first
/// move on by one slot each round. Teams in opposite slots meet.
/// </summary>
[Saved]
public sealed class SeasonScheduler(int numTeams, int numMutualMatches)
{
    SeasonScheduler()
        : this(0, 0) { }

    public int NumTeams { get; private set; } = numTeams;
    public int NumMutualMatches { get; private set; } = numMutualMatches;
    Dictionary<int, int> idToSlot = [];
    Dictionary<int, int> slotToId = [];

    /// <summary>Whether the loaded data is consistent: every slot has a team, and every team has a slot.</summary>
    public bool IsValid =>
        NumTeams > 0
        && NumMutualMatches is 1 or 2
        && idToSlot.Count == NumTeams
        && Enumerable
            .Range(0, NumTeams)
            .All(slot => slotToId.TryGetValue(slot, out int id) && idToSlot.GetValueOrDefault(id, -1) == slot);

    public bool IsEmpty => idToSlot.Count == 0;
    public int NumRounds => NumMutualMatches * (NumTeams - 1);

    /// <summary>
    /// Restores a scheduler from one club's fixtures: tries each slot for the club until the home and away matches agree.
    /// Returns null if no slot fits or fixtures are missing.
    /// </summary>
    public static SeasonScheduler? FromFixtures(IReadOnlyList<SeasonScheduleGame> fixtures, int club)
    {
        int numTeams = fixtures.Count + 1;
        if (numTeams != NewSeason.NumClubs)
        {
            return null;
        }

        // A scheduler whose team ids are the slots, so that its matches show which slots meet.
        var slots = new SeasonScheduler(numTeams, numMutualMatches: 1);
        for (int slot = 0; slot < numTeams; slot++)
        {
            slots.AddTeam(slot);
        }
        for (int slot = 0; slot < numTeams; slot++)
        {
            int[] clubs = new int[numTeams];
            bool matches = true;
            foreach (var fixture in fixtures)
            {
                var meeting = slots.GetGameForRound(slot, fixture.Round)!;
                matches &= meeting.HomeTeamId == slot == (fixture.HomeTeamId == club);
                clubs[meeting.HomeTeamId] = fixture.HomeTeamId;
                clubs[meeting.AwayTeamId] = fixture.AwayTeamId;
            }
            if (matches && clubs.Distinct().Count() == numTeams)
            {
                var found = new SeasonScheduler(numTeams, numMutualMatches: 1);
                Array.ForEach(clubs, found.AddTeam);
                return found;
            }
        }
        return null;
    }

    public void SetTeams(IEnumerable<TeamDefinition> teams)
    {
        idToSlot = [];
        slotToId = [];
        foreach (var team in teams.Take(NumTeams))
        {
            AddTeam(team.ID);
        }
    }

    public void AddTeam(int teamId)
    {
        int slot = slotToId.Count;
        if (slot >= NumTeams)
        {
            return;
        }
        slotToId[slot] = teamId;
        idToSlot[teamId] = slot;
    }

    public int SlotForRound(int slot, int round)
    {
        if (slot == 0)
        {
            return 0;
        }
        int moving = NumTeams - 1;
        int place = slot + (round > moving ? round - moving : round) - 2;
        return (place >= moving ? place - moving : place) + 1;
    }

    IEnumerable<(int First, int Second)> GetSlotsThatMeet(int round)
    {
        for (int i = 0; i < NumTeams / 2; i++)
        {
            yield return (SlotForRound(i, round), SlotForRound(NumTeams - 1 - i, round));
        }
    }

    public IEnumerable<SeasonScheduleGame> GetGamesPerRound(int round)
    {
        foreach (var (first, second) in GetSlotsThatMeet(round))
        {
            yield return new(round, slotToId[first], slotToId[second]);
        }
    }

    /// <summary>Returns all matches up to a round, but at least those of the first round.</summary>
    public IEnumerable<SeasonScheduleGame> GetAllGamesUntil(int round)
    {
        int last = Math.Max(1, Math.Min(round, NumRounds));
        for (int r = 1; r <= last; r++)
        {
            foreach (var game in GetGamesPerRound(r))
            {
                yield return game;
            }
        }
    }

    /// <summary>
    /// Returns a team's match in a round. In odd rounds, home and away are swapped compared with
    /// <see cref="GetGamesPerRound"/>.
    /// </summary>
    public SeasonScheduleGame? GetGameForRound(int myTeam, int round)
    {
        int mine = idToSlot[myTeam];
        foreach (var (first, second) in GetSlotsThatMeet(round))
        {
            if (first != mine && second != mine)
            {
                continue;
            }
            int other = slotToId[first == mine ? second : first];
            bool isEvenRound = round % 2 == 0;
            bool atHome = first == mine ? isEvenRound : !isEvenRound;
            return atHome ? new(round, myTeam, other) : new(round, other, myTeam);
        }
        return null;
    }

    /// <summary>
    /// Returns the matches of the other teams between two matches of the player. Without <paramref name="fromGame"/>, they
    /// start with the first round. Without <paramref name="toGame"/>, they end with the round in which they start.
    /// </summary>
    public IEnumerable<SeasonScheduleGame> GetAllGamesUntil(
        SeasonScheduleGame? fromGame,
        SeasonScheduleGame? toGame,
        int myTeam
    )
    {
        int from = fromGame?.Round ?? 1;
        int to = toGame?.Round ?? from;
        for (int round = from; round <= to; round++)
        {
            SeasonScheduleGame[] games = [.. GetGamesPerRound(round)];
            int mine = Array.FindIndex(games, game => game.HomeTeamId == myTeam || game.AwayTeamId == myTeam);
            int first = round == fromGame?.Round ? mine + 1 : 0;
            int end = round == toGame?.Round ? mine : games.Length;
            foreach (var game in games.Take(end).Skip(first))
            {
                yield return game;
            }
        }
    }

    /// <summary>
    /// Returns the first round after <paramref name="lastRound"/> in which a team has an opponent, or 0 if there is
    /// none.
    /// </summary>
    public int NextAvailableRoundFor(int teamId, int lastRound)
    {
        for (int round = Math.Max(0, lastRound) + 1; round <= NumRounds; round++)
        {
            if (GetGameForRound(teamId, round) is { HomeTeamId: > 0, AwayTeamId: > 0 })
            {
                return round;
            }
        }
        return 0;
    }
}
