using Strikora.Campaigns;

namespace Strikora.Tests.Progression;

/// <summary>
/// Tests which opponents follow after the group stage. To find them, the tests create the cup's group tables again, with the
/// same random seed.
/// </summary>
public sealed class BracketTests : IDisposable
{
    readonly SimulatedComputer computer = new(1);

    public void Dispose() => computer.Dispose();

    static void WinGroupMatches(NationsCupProgress cup, int team)
    {
        cup.Create();
        cup.CreateGroupStage(team, true);
        foreach (var match in cup.Save!.Matches.Where(m => m.CupStage == CupMatchStage.Group))
        {
            match.Open = match.Completed = true;
            match.SetScore(3, 0, false);
        }
    }

    /// <summary>
    /// Returns the opponent of a Euro group's winner as place and group, such as 2C for the second of group C. It may depend
    /// on the groups of the four best third-placed teams.
    /// </summary>
    static string FindEuroOpponent(char group, string bestThirds) =>
        group switch
        {
            'A' => "2C",
            'D' => "2F",
            'B' => bestThirds switch
            {
                "ABCD" or "ABCE" or "ABCF" => "3A",
                "ABDE" or "ABDF" => "3D",
                "ACDF" or "BCEF" or "BDEF" or "CDEF" or "BCDF" => "3F",
                _ => "3E",
            },
            'C' => bestThirds switch
            {
                "ABCD" or "ACDE" or "ACDF" or "BCDE" or "BCDF" => "3D",
                "ABCE" or "ABDE" or "BCEF" or "BDEF" or "CDEF" => "3E",
                _ => "3F",
            },
            'E' => bestThirds switch
            {
                "ABDE" or "ABDF" => "3A",
                "ACDE" or "ACDF" or "ACEF" or "BCEF" or "BCDF" => "3C",
                "ADEF" or "BDEF" or "CDEF" => "3D",
                _ => "3B",
            },
            _ => bestThirds switch
            {
                "ABDE" or "ABDF" or "BCDF" or "BCEF" or "BDEF" => "3B",
                "ABCD" or "ABCE" or "ABCF" or "BCDE" or "CDEF" => "3C",
                _ => "3A",
            },
        };

    [Fact]
    public void A_group_winner_of_the_Euro_meets_the_opponent_that_the_best_thirds_determine()
    {
        var teams = Database.Teams.AllTeams.Where(t => t.HasType(TeamTypeFlag.Euro)).ToArray();
        for (int seed = 0; seed < 200; seed++)
        {
            int me = teams[seed % teams.Length].ID;
            var euro = new EuroProgress();
            WinGroupMatches(euro, me);

            GameRandom.Seed(seed);
            var tables = new SeasonProgressTeam[6][];
            for (int i = 0; i < 6; i++)
            {
                euro.CreateGroup(i + 1, me, out tables[i]);
                Assert.True(euro.GroupStage(me, ref tables[i]));
            }
            char mine = (char)('A' + Array.FindIndex(tables, t => t[0].ClubId == me));
            string best = string.Concat(
                tables
                    .Select(t => t[2])
                    .Order(new SeasonProgressComparer())
                    .Take(4)
                    .Select(t => (char)('A' + t.GroupNum - 1))
                    .Order()
            );
            string opponent = FindEuroOpponent(mine, best);

            GameRandom.Seed(seed);
            Assert.True(euro.ProceedToPlayoff(me));
            Assert.Equal(tables[opponent[1] - 'A'][opponent[0] - '1'].ClubId, euro.Save!.GetMatch(3)!.EnemyTeamId);
            Assert.Equal([true, false, false, false, false], euro.Save.Matches.Skip(3).Select(m => m.Open));
        }
    }

    [Fact]
    public void A_team_from_the_draw_takes_the_free_place_of_its_group()
    {
        var draw = Database.EuroDrawGroups;
        var groups = Database.EuroGroups;
        int fourth = draw[0]![3];
        var euro = new EuroProgress();
        foreach (
            var (team, group) in new[]
            {
                (draw[0]![1], 6),
                (fourth, 3),
                (draw[1]![0], 5),
                (draw[2]![1], 4),
                (draw[3]![2], 3),
            }
        )
        {
            WinGroupMatches(euro, team);
            Assert.Equal(
                groups[group - 1]!.Teams.Where(id => id > 0).Order(),
                euro.Save!.Matches.Take(3).Select(m => m.EnemyTeamId).Order()
            );
        }
        euro.CreateGroup(6, fourth, out var f);
        Assert.Contains(f, row => row.ClubId == draw[3]![0]);
    }

    [Fact]
    public void In_the_Copa_teams_of_one_group_play_against_teams_of_the_other()
    {
        foreach (var (group, place) in new[] { (0, 2), (1, 4) })
        {
            int me = Database.CopaGroups[group]![place];
            var copa = new CopaProgress();
            WinGroupMatches(copa, me);
            GameRandom.Seed(5);
            copa.CreateGroup(1, out var a);
            copa.CreateGroup(2, out var b);
            Assert.True(copa.GroupStage(me, ref a) && copa.GroupStage(me, ref b));
            GameRandom.Seed(5);
            Assert.True(copa.ProceedToPlayoff(me));
            var playoff = copa.Save!.Matches.Skip(5).ToArray();
            Assert.Equal((group == 0 ? b : a)[3].ClubId, playoff[0].EnemyTeamId);
            Assert.Contains(
                playoff[1].EnemyTeamId,
                group == 0 ? [b[1].ClubId, a[2].ClubId] : new[] { a[1].ClubId, b[2].ClubId }
            );
        }
    }

    [Fact]
    public void In_the_League_of_Champions_teams_avoid_their_own_group_and_association_while_possible()
    {
        SeasonProgressTeam Team(int place, int group) => new(Database.LoCGroups[group]![place], group + 1);
        var mine = Team(0, 0);
        var association = Database.Teams.GetTeamById(mine.ClubId)!.Association;
        SeasonProgressTeam?[] pot = [null, Team(1, 0), Team(1, 3)];
        Assert.Equal(4, new LoCProgress().GetEnemy(1, association, ref pot)!.GroupNum);
        Assert.Equal(1, new LoCProgress().GetEnemy(1, association, ref pot)!.GroupNum);
        Assert.Null(new LoCProgress().GetEnemy(1, association, ref pot));
    }
}
