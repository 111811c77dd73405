/*
 * Checks that kits chosen for a match can be told apart, both through the choosing rules alone and
 * in opened matches. KitPairs supplies each user kit with the opponent's answer to it, and the
 * tests on outfield players and goalkeepers measure colour differences over all those pairs. Other
 * tests search the database for two clubs whose kits clash or differ, open a match between them
 * and look at the jerseys worn. The remaining ones cover shop kits, the captain's armband and the
 * kit buttons of the match preview.
 */
using Strikora.Menu;

namespace Strikora.Tests.Match;

/// <summary>The two teams of a match never look alike.</summary>
public class KitTests
{
    /// <summary>
    /// Smallest allowed colour difference between two teams' kits. It makes them easy to tell apart from the match camera.
    /// </summary>
    const float MinColourDifference = 22;

    static readonly TeamDefinition[] teams = [.. Database.Teams.AllTeams];

    /// <summary>Each kit that the user can wear, paired with the kit that each opponent would then choose.</summary>
    static IEnumerable<(TeamJersey Mine, TeamJersey Theirs)> KitPairs() =>
        from mine in teams
            .SelectMany(team => new[] { team.HomeJersey, team.AwayJersey })
            .Concat(
                Database
                    .Shop.AllCosmetics.Concat(Database.Shop.Exclusives)
                    .Select(goods => goods.Kit)
                    .OfType<TeamJersey>()
            )
        from opponent in teams
        select (mine, KitChoice.GetKit(opponent, KitChoice.OpponentKitType(mine, opponent), shopKitId: 0));

    /// <summary>
    /// The colour names only label the failure message; team number and kit type select the
    /// jerseys. Team 60 appears twice to show that the answer depends on the kit: against navy, its
    /// away kit is too close, but its home kit is distinct.
    /// </summary>
    [Theory]
    [InlineData("navy", 9, KitType.Home, "dark green", 60, KitType.Away, false)]
    [InlineData("navy", 9, KitType.Home, "white", 60, KitType.Home, true)]
    [InlineData("red", 20, KitType.Home, "green", 54, KitType.Home, false)]
    [InlineData("claret", 67, KitType.Home, "royal blue", 34, KitType.Home, false)]
    [InlineData("cream", 44, KitType.Away, "white", 27, KitType.Away, false)]
    [InlineData("white with navy shorts", 7, KitType.Home, "all white", 27, KitType.Away, false)]
    [InlineData("yellow", 23, KitType.Home, "royal blue", 34, KitType.Home, true)]
    [InlineData("red with white shorts", 17, KitType.Home, "white with red shorts", 17, KitType.Away, true)]
    public void Kits_are_clearly_different_if_one_is_light_and_the_other_dark(
        string mine,
        int myTeam,
        KitType myKit,
        string theirs,
        int theirTeam,
        KitType theirKit,
        bool isClear
    )
    {
        TeamJersey Kit(int team, KitType type) =>
            KitChoice.GetKit(Database.Teams.GetTeamById(team)!, type, shopKitId: 0);
        Assert.True(
            isClear == KitChoice.AreDistinct(Kit(myTeam, myKit), Kit(theirTeam, theirKit)),
            $"{mine} and {theirs}: {Kit(myTeam, myKit).ColourDifferenceFrom(Kit(theirTeam, theirKit))}"
        );
    }

    /// <summary>
    /// The query collects the pairs that are too similar, so a failure names the clashing kits
    /// instead of stopping at a bare true or false.
    /// </summary>
    [Fact]
    public void Whatever_kit_the_user_wears_the_opponents_look_different() =>
        Assert.Empty(
            from meeting in KitPairs()
            where meeting.Mine.ColourDifferenceFrom(meeting.Theirs) < MinColourDifference
            select $"{meeting.Mine.RefTexture!.Key} and {meeting.Theirs.RefTexture!.Key}"
        );

    [Fact]
    public void Goalkeepers_look_different_from_all_others()
    {
        foreach (var (mine, theirs) in KitPairs())
        {
            // The first goalkeeper's jersey is picked with -1 as the index and only the two
            // outfield kits to differ from. The index it returns and the jersey itself then go
            // into the second call, so that the second goalkeeper also differs from the first.
            var one = Database.Teams.GetRandomGoalieJersey(out int first, -1, PlayerGeneration.Second, mine, theirs);
            var worn = new TeamJersey { RefTexture = one };
            var other = Database.Teams.GetRandomGoalieJersey(out _, first, PlayerGeneration.Second, mine, theirs, worn);
            Assert.True(
                worn.ColourDifferenceFrom(new TeamJersey { RefTexture = other }) > 20,
                $"{one.Key} and {other.Key} between {mine.RefTexture!.Key} and {theirs.RefTexture!.Key}"
            );
            foreach (var keeper in new[] { one, other })
            {
                var kit = new TeamJersey { RefTexture = keeper };
                // Taking the smaller of the two differences means that the goalkeeper must stand
                // out from both outfield kits, not just from one.
                Assert.True(
                    MathF.Min(kit.ColourDifferenceFrom(mine), kit.ColourDifferenceFrom(theirs)) > 20,
                    $"{keeper.Key} between {mine.RefTexture!.Key} and {theirs.RefTexture!.Key}"
                );
            }
        }
    }

    [Theory]
    [InlineData(true, KitType.Home)]
    [InlineData(false, KitType.Home)]
    [InlineData(true, KitType.Away)]
    public void If_the_opponents_home_kit_looks_like_the_user_s_kit_they_wear_their_away_kit(
        bool playsAtHome,
        KitType worn
    )
    {
        using var game = new GameDriver();
        var clubs = Database.Teams.AllTeams.Where(team => team.Type == TeamType.Club);
        // Takes the first two clubs where the user's kit nearly matches the other's home kit
        // (difference below 5) while the other's away kit is distinct from the user's home kit.
        // First throws if the database holds no such pair.
        var (mine, theirs) = clubs
            .SelectMany(one => clubs.Select(other => (one, other)))
            .First(pair =>
                KitChoice.GetKit(pair.one, worn, 0).ColourDifferenceFrom(pair.other.HomeJersey) < 5
                && KitChoice.AreDistinct(pair.one.HomeJersey, pair.other.AwayJersey)
                && pair.one != pair.other
            );
        game.OpenMatch(info =>
        {
            // The user's club gets the kit under test, and the opponents are entered with their
            // home kit on purpose: the match itself has to replace it with the away kit.
            info.SetHomeTeamId(playsAtHome ? mine.ID : theirs.ID, playsAtHome, playsAtHome ? worn : KitType.Home, 0);
            info.SetAwayTeamId(playsAtHome ? theirs.ID : mine.ID, !playsAtHome, playsAtHome ? KitType.Home : worn, 0);
        });
        // teamA is the home side, so the user's team is teamA or teamB depending on where the user
        // plays.
        var (own, other) = playsAtHome
            ? (game.Match.teamA!, game.Match.teamB!)
            : (game.Match.teamB!, game.Match.teamA!);
        Assert.Same(KitChoice.GetKit(mine, worn, 0), own.Jersey);
        Assert.Same(theirs.AwayJersey, other.Jersey);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_kit_from_the_shop_is_worn_at_home_and_away(bool atHome)
    {
        // Any shop item with a kit will do; its ID is passed along with the alternative kit type
        // to select it.
        var bought = Database.Shop.AllCosmetics.First(goods => goods.Kit != null);
        using var game = new RealMatch().ChooseMatch(
            info =>
            {
                if (atHome)
                {
                    info.SetHomeTeamId(17, isPc: true, KitType.Alternative, bought.ID);
                }
                else
                {
                    info.SetAwayTeamId(65, isPc: true, KitType.Alternative, bought.ID);
                }
            },
            atHome
        );
        game.Open();
        // Compares references, so an equal-looking jersey from elsewhere would not pass.
        Assert.Same(bought.Kit, game.UserTeam.Jersey);
    }

    [Fact]
    public void The_opponents_wear_the_kit_chosen_for_them_if_it_looks_different()
    {
        var clubs = teams.Where(team => team.Type == TeamType.Club).ToArray();
        // Both of the opponent's kits are distinct from the user's home kit, so nothing forces a
        // change and the chosen home kit has to stay.
        var (mine, theirs) = clubs
            .SelectMany(one => clubs.Select(other => (one, other)))
            .First(pair =>
                KitChoice.AreDistinct(pair.one.HomeJersey, pair.other.HomeJersey)
                && KitChoice.AreDistinct(pair.one.HomeJersey, pair.other.AwayJersey)
            );
        using var game = new RealMatch()
            .ChooseMatch(info => info.SetAwayTeamId(theirs.ID, isPc: false, KitType.Home, 0), home: mine.ID)
            .Open();
        Assert.Same(mine.HomeJersey, game.UserTeam.Jersey);
        Assert.Same(theirs.HomeJersey, game.OpponentTeam.Jersey);
    }

    [Fact]
    public void The_captain_of_each_team_wears_the_armband()
    {
        using var game = new RealMatch().ChooseMatch().Open();
        Assert.All(
            [game.UserTeam, game.OpponentTeam],
            team =>
            {
                // Fails if a team has no captain as well as if it has several.
                var captain = Assert.Single(team.Players, man => man!.look!.IsCaptain);
                Assert.Equal(Database.Players.GetTeamCaptainId(team.ID), captain!.ID);
            }
        );
    }

    [Fact]
    public void Changing_kits_in_a_match_preview_never_makes_both_teams_look_alike()
    {
        using var game = new GameDriver();
        ScreenTable.OpenersByScreenName["season-preview"](game);
        var preview = game.Menu.MatchPreview!;
        QuickMatchPlayerModel[] figures = [preview.home.model, preview.away.model];
        for (int click = 0; click < 8; click++)
        {
            // The index runs 0, 1, 0, 0, 1, 0, 0, 1 over the eight clicks. Besides alternating,
            // this presses the home button twice in a row, so one side also changes while the
            // other stands still.
            game.Press(figures[click % 3 % 2].switchKitButton);
            // Both kits are read again after each press, so a clash is found whichever side
            // changed.
            var (one, other) = (figures[0].GetCurrentKit()!, figures[1].GetCurrentKit()!);
            Assert.True(one.ColourDifferenceFrom(other) >= MinColourDifference);
        }
    }
}
