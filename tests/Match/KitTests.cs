using Strikora.Menu;

namespace Strikora.Tests.Match;

/// <summary>Nobody may take one team for the other.</summary>
public class KitTests
{
    /// <summary>Looked at side by side: from here on two figures are told apart at a glance.</summary>
    const float LeastDifference = 25;

    [Fact]
    public void Whatever_the_player_wears_his_opponents_look_different()
    {
        var teams = Database.Teams.AllTeams.ToArray();
        var shop = Database
            .Shop.ForSale.Concat(Database.Shop.Exclusives)
            .Select(goods => goods.Kit)
            .OfType<TeamJersey>();
        TeamJersey[] worn = [.. teams.SelectMany(team => new[] { team.HomeJersey, team.AwayJersey }), .. shop];
        var alike =
            from mine in worn
            from opponent in teams
            where mine != opponent.HomeJersey && mine != opponent.AwayJersey
            let theirs = KitChoice.Of(opponent, KitChoice.Against(mine, opponent), shopKitId: 0)
            where mine.DifferenceFrom(theirs) < LeastDifference
            select $"{mine.RefTexture!.Key} and {theirs.RefTexture!.Key}";
        Assert.Empty(alike);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void However_a_match_is_reached_the_computers_team_gives_way(bool playsAtHome)
    {
        using var game = new GameDriver();
        var clubs = Database.Teams.AllTeams.Where(team => team.Type == TeamType.Club);
        var (mine, theirs) = clubs
            .SelectMany(one => clubs.Select(other => (one, other)))
            .First(pair => pair.one.HomeJersey.DifferenceFrom(pair.other.HomeJersey) < 5 && pair.one != pair.other);
        game.OpenMatch(info =>
        {
            info.SetHomeTeamId(playsAtHome ? mine.ID : theirs.ID, playsAtHome, KitType.Home, 0);
            info.SetAwayTeamId(playsAtHome ? theirs.ID : mine.ID, !playsAtHome, KitType.Home, 0);
        });
        var (own, other) = playsAtHome
            ? (game.Match.teamA!, game.Match.teamB!)
            : (game.Match.teamB!, game.Match.teamA!);
        Assert.Same(mine.HomeJersey, own.Jersey);
        Assert.Same(theirs.AwayJersey, other.Jersey);
    }

    [Fact]
    public void Clicks_on_the_figures_of_a_preview_never_dress_both_alike()
    {
        using var game = new GameDriver();
        ScreenTable.Rows["season-preview"](game);
        var preview = game.Menu.Preview!;
        QuickMatchPlayerModel[] figures = [preview.home.model, preview.away.model];
        for (int click = 0; click < 8; click++)
        {
            game.Press(figures[click % 3 % 2].switchKitButton!);
            var (one, other) = (figures[0].GetCurrentKit()!, figures[1].GetCurrentKit()!);
            Assert.True(one.DifferenceFrom(other) >= LeastDifference);
        }
    }
}
