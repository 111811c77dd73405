namespace Strikora.Tests.Foundation;

public sealed class DefinitionTests
{
    static PlayerDatabase Players => Database.Players;
    static TeamDatabase Teams => Database.Teams;

    [Fact]
    public void The_footballers_and_the_captain_of_a_team_are_found()
    {
        const int team = 17;
        var squad = Players.GetPlayersByTeamId(team, false).ToArray();
        Assert.Equal(squad.Reverse(), Players.GetPlayersByTeamId(team, true));
        Assert.Same(squad[0], Players.GetPlayerByTeamId(team, 1));
        Assert.Contains(Players.GetPlayerByTeamId(team, 0), squad);
        Assert.All(squad, one => Assert.Same(one, Players.GetTeamPlayerById(one.PlayerId, 65, team)));
        Assert.All(squad, one => Assert.Same(one, Players.GetTeamPlayerById(one.PlayerId, team, 65)));
        Assert.Equal(12, Players.GetFreeJersey(team));
        Assert.True(Players.GetTeamCaptain(team, out var captain));
        Assert.Equal((true, Players.GetTeamCaptainId(team)), (captain!.IsCaptain, captain.PlayerId));
    }

    [Fact]
    public void A_goalkeeper_is_never_the_captain_that_menus_show()
    {
        PlayerDefinition Man(int id) => new(id, new("A", $"B{id}", 0), 0);
        var players = new PlayerDatabase
        {
            Players = [.. Enumerable.Range(1, 11).Select(Man)],
            TeamPlayers =
            [
                new(99, 7001, 1, false),
                .. Enumerable.Range(1, 11).Select(i => new TeamPlayerDefinition(i, 7001, i is 5 or 7 ? 0 : i, i == 1)),
            ],
        };
        Assert.Equal(1, players.GetPlayerByTeamId(7001, 1)!.PlayerId); // the team's first entry is skipped, since no footballer has its id 99
        Assert.False(players.GetTeamCaptain(7001, out var shown));
        Assert.Equal((10, 1), (shown!.PlayerId, players.GetTeamCaptainId(7001)));
        Assert.Equal((5, 12), (players.GetFreeJersey(7001), players.GetTeamPlayersCount(7001)));
        Assert.Equal(Enumerable.Range(1, 11), players.OrphanedPlayers(0));
    }

    [Fact]
    public void The_two_goalkeepers_never_wear_the_same_kit()
    {
        for (int i = 0; i < 50; i++)
        {
            Teams.GetRandomGoalieJersey(out int first, -1, PlayerGeneration.Second);
            Teams.GetRandomGoalieJersey(out int second, first, PlayerGeneration.Second);
            Assert.NotEqual(first, second);
        }
    }

    /// <summary>The callback comes in a later frame. From then on, the texture is available at once.</summary>
    [Fact]
    public void A_kit_is_painted_in_the_background()
    {
        Pictures.MaxTextureSize = int.MaxValue;
        var kit = Teams.GetTeamById(64)!.AwayJersey;
        kit.Unload();
        int told = 0;
        Assert.False(kit.GetOrLoadTexture(out var picture, load => told += load.Succeeded ? 1 : 100));
        Assert.False(kit.GetOrLoadTexture(out picture, _ => told += 1000)); // the kit is already being painted, so this callback is never called
        Assert.Equal((0, null), (told, picture));
        Waiting.Until(() => told != 0);
        Assert.Equal(1, told);
        Assert.True(kit.GetOrLoadTexture(out picture, null));
        Assert.Equal(1024, picture!.Height);
        kit.Unload();
    }

    [Theory]
    [InlineData(3, GameType.Pratcise, 0)]
    [InlineData(5, GameType.Pratcise, 1)]
    [InlineData(Core.CopaTrophyId, GameType.Copa, 15)]
    [InlineData(Core.LoCTrophyId, GameType.LoC, 16)]
    [InlineData(Core.EuroTrophyId, GameType.Euro, 17)]
    public void Each_campaign_has_its_trophy(int stop, GameType type, int trophy) =>
        Assert.Equal(trophy, Database.Trophies.GetTrophyByCareerId(stop, type)?.ID ?? 0);

    /// <summary>
    /// A team's average number of goals must equal its number of scoring chances times their probability of success.
    /// </summary>
    [Theory]
    [InlineData(1, 45)]
    [InlineData(45, 1)]
    [InlineData(17, 65)]
    public void Simulated_results_follow_the_teams_ratings(int firstTeam, int secondTeam)
    {
        const int games = 20000;
        GameRandom.Seed(7);
        double goalsA = 0;
        double goalsB = 0;
        for (int i = 0; i < games; i++)
        {
            Assert.True(Utils.AutoPlayGame(firstTeam, secondTeam, out int scoreA, out int scoreB));
            goalsA = goalsA + scoreA;
            goalsB = goalsB + scoreB;
        }
        Assert.Equal(Expected(firstTeam, secondTeam), goalsA / games, .08);
        Assert.Equal(Expected(secondTeam, firstTeam), goalsB / games, .08);
        Assert.False(
            Utils.AutoPlayGame(0, secondTeam, out _, out _) || Utils.AutoPlayGame(firstTeam, 9999, out _, out _)
        );

        static double Expected(int side, int other)
        {
            var s = Teams.GetTeamById(side)!.Stats;
            var o = Teams.GetTeamById(other)!.Stats;
            return Math.Clamp((s.Midfield - o.Defense) / 4 + 8, 2, 14)
                * (Math.Clamp((s.Attack - o.Defense) / 2 + 25, 5, 50) - 1)
                / 100.0;
        }
    }

    [Fact]
    public void A_draw_gives_each_group_one_team_of_each_basket()
    {
        int[] compatriots =
        [
            .. Teams
                .GetTeamsByType(TeamType.Club, 0)
                .GroupBy(t => t.Nationality)
                .First(g => g.Count() >= 3)
                .Take(3)
                .Select(t => t.ID),
        ];
        TeamDrawBasketGroup first = new() { TeamIds = [compatriots[0], 1] };
        TeamDrawBasketGroup second = new() { TeamIds = [compatriots[1], 2] };
        TeamDrawBasketGroup crowded = new() { TeamIds = compatriots[1..] };
        for (int i = 0; i < 20; i++)
        {
            // The first half of the draw comes from the first basket, the second half from the second. Teams of the same
            // nationality are put into different groups where possible.
            int[] draw = [.. new TeamDrawBasket { Baskets = [first, second] }.DrawTeams(2, 2)];
            Assert.Equal(first.TeamIds.Order(), draw[..2].Order());
            Assert.Equal(second.TeamIds.Order(), draw[2..].Order());
            if (draw[0] == compatriots[0])
            {
                Assert.Equal(2, draw[2]);
            }
            Assert.Equal(
                4,
                new TeamDrawBasket { Baskets = [first, crowded] }
                    .DrawTeams(2, 2)
                    .Distinct()
                    .Count()
            );
        }
    }

    [Theory]
    [InlineData(59.9f, "00:59")]
    [InlineData(307, "05:07")]
    [InlineData(6000, "99:59")]
    public void Times_are_written_as_minutes_and_seconds(float seconds, string text) =>
        Assert.Equal(text, Utils.FormatTime(seconds, out _, out _));

    [Theory]
    [InlineData("2.3.1", 2030100)]
    [InlineData("3", 3000000)]
    [InlineData("1.x.2.9", 1000209)]
    [InlineData("none", 0)]
    public void Version_texts_become_numbers_that_can_be_compared(string text, int number) =>
        Assert.Equal(number, Core.VersionNumber(text));
}
