namespace Strikora.Workshop;

/// <summary>A group stage. New teams go to its groups in turn.</summary>
public sealed class SeasonProgressGroups(int numGroups, int numTeamsPerGroup, int myTeam)
{
    readonly SeasonProgressGroup[] groups =
    [
        .. Enumerable.Range(1, numGroups).Select(num => new SeasonProgressGroup(num, numTeamsPerGroup)),
    ];
    int nextGroupIndex;

    public int Size => groups.Length;
    public int NumQualifiers => Size * Core.TournamentNumPlayoffQualifiers;
    public IEnumerable<SeasonProgressGroup> Groups => groups;

    public SeasonProgressGroup? GetGroupByNum(int num) => groups.ElementAtOrDefault(num - 1);

    public SeasonProgressGroup? MyGroup(int myTeam) => Array.Find(groups, g => g.IsMyGroup(myTeam));

    public SeasonScheduler? Scheduler => Array.Find(groups, g => !g.Scheduler.IsEmpty)?.Scheduler;
    public bool IsFinished => groups.All(g => g.AllMatchesFinished);

    /// <summary>Adds a team to the next group. Returns false if that group is full.</summary>
    public bool AddTeam(int id)
    {
        if (groups[nextGroupIndex].IsFull)
        {
            return false;
        }
        groups[nextGroupIndex].AddTeam(id);
        nextGroupIndex = (nextGroupIndex + 1) % Size;
        return true;
    }

    public void Update()
    {
        foreach (var group in groups)
        {
            group.UpdateGroup(myTeam);
        }
    }

    public void Sort()
    {
        foreach (var group in groups)
        {
            group.Sort();
        }
    }

    public bool AutoPlayGame(SeasonScheduleGame game)
    {
        if (GetGroupByNum(game.Group) is not { } group)
        {
            return false;
        }
        group.AutoPlayGame(game);
        return true;
    }

    /// <summary>
    /// Returns the matches of all groups after the player's match of one round and before the player's match of a later
    /// round. A round of 0 means no limit.
    /// </summary>
    public IEnumerable<SeasonScheduleGame> GetAllGamesUntil(int fromRound, int toRound, int myTeam)
    {
        if (MyGroup(myTeam) is not { } mine)
        {
            yield break;
        }
        int last = toRound > 0 ? Math.Min(toRound, mine.Scheduler.NumRounds) : mine.Scheduler.NumRounds;
        for (int round = Math.Max(fromRound, 1); round <= last; round++)
        {
            foreach (var group in groups)
            {
                if (
                    (round == fromRound && group.GroupNum < mine.GroupNum)
                    || (round == toRound && group.GroupNum > mine.GroupNum)
                )
                {
                    continue;
                }
                bool isDue = group != mine || round != fromRound;
                foreach (var game in group.Scheduler.GetGamesPerRound(round))
                {
                    bool isMine = game.HomeTeamId == myTeam || game.AwayTeamId == myTeam;
                    if (isMine && round == toRound)
                    {
                        yield break;
                    }
                    if (isDue && !game.IsDummy)
                    {
                        game.SetGroup(group.GroupNum);
                        yield return game;
                    }
                    isDue |= isMine;
                }
            }
        }
    }

    public override string ToString() => string.Join('\n', groups.Select((group, i) => $"Group {i + 1}\n{group}"));
}
