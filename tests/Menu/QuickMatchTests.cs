namespace Strikora.Tests.Menu;

public class QuickMatchTests : MenuTest
{
    static GameInfo Info => GameInfo.Instance;

    [Fact]
    public void After_a_match_the_same_teams_kits_and_settings_wait()
    {
        Info.SetHomeTeamId(60, true, KitType.Away, 0);
        Info.SetAwayTeamId(71, false, KitType.Home, 0);
        Info.SetQuickMatchGame(TeamType.Club);
        Info.SetGameParams(1, 2, 3, SpecialMode.None);
        OpenMenu();
        Settle();
        Assert.False(Quick.IsHidden);
        Assert.Equal(
            (60, 71, KitType.Away, KitType.Home),
            (Quick.home.TeamId, Quick.away.TeamId, Quick.home.model.CurrentKitType, Quick.away.model.CurrentKitType)
        );
        game.Press("label_continue");
        game.Press("pratcise_play");
        Assert.Equal(
            (GameType.QuickMatch, 60, 71, KitType.Away),
            (Info.GameType, Info.HomeTeamId, Info.AwayTeamId, Info.HomeTeamKitType)
        );
        Assert.Equal(
            (1, 2, 3, SpecialMode.None, true, false),
            (Info.StadiumID, Info.WeatherID, Info.MatchLength, Info.SpecialMode, Info.HomeTeamIsPc, Info.AwayTeamIsPc)
        );
    }

    [Fact]
    public void A_draw_gives_two_new_teams_and_both_rosters()
    {
        OpenMenu();
        OpenQuickMatch();
        var kinds = new HashSet<TeamType>();
        for (int i = 0; i < 60; i++)
        {
            var home = Quick.home.TeamId;
            var away = Quick.away.TeamId;
            Quick.Randomize();
            Assert.True(
                Quick.home.TeamId != home && Quick.away.TeamId != away && Quick.away.TeamId != Quick.home.TeamId
            );
            kinds.Add(Database.Teams.GetTeamById(Quick.home.TeamId)!.Type);
            Assert.Equal(1, Quick.away.roster.Count(r => r.IsCaptain));
        }
        Assert.Equal(2, kinds.Count);
    }

    [Fact]
    public void What_is_paid_for_is_played_whatever_is_pressed_meanwhile()
    {
        OpenMenu();
        Info.ResetGame();
        Info.SetHomeTeamId(17, false, KitType.Home, 0);
        Info.SetAwayTeamId(65, true, KitType.Home, 0);
        Info.SetSeasonGame(4);
        menu.ShowMatchPreview(GameType.Season, 17, 65, "Round 4", 1, 2);
        Settle();
        int energy = menu.GetCurrentEnergy();
        Quick.PlayClicked();
        Quick.PlayClicked();
        menu.ResetWindows(true);
        menu.ShopClicked();
        Frames(40);
        Assert.Equal(
            (energy - 2, GameType.Season, 4, true, false),
            (menu.GetCurrentEnergy(), Info.GameType, Info.Round, Info.AwayTeamIsPc, Info.HomeTeamIsPc)
        );
        Assert.True(menu.loadingAnim.IsShown);
    }

    [Fact]
    public void Without_energy_nothing_is_charged_and_the_preview_stays()
    {
        OpenMenu();
        menu.RefillEnergy(1 - menu.GetCurrentEnergy());
        menu.ShowMatchPreview(GameType.Copa, 1, 2, "Final", 1, 2);
        Settle();
        game.Press("label_continue");
        game.Press("pratcise_play");
        Assert.Equal((1, false, true), (menu.GetCurrentEnergy(), menu.notEnoughMoneyWindow.IsHidden, Quick.IsPreview));
        Strike(Key.Escape);
        Frames(40);
        Assert.Equal((true, true), (menu.notEnoughMoneyWindow.IsHidden, Quick.IsPreview));
    }

    [Theory]
    [InlineData(KitType.Home, KitType.Away)]
    [InlineData(KitType.Away, KitType.Home)]
    public void An_opponent_changes_when_the_kits_would_clash(KitType mine, KitType theirs)
    {
        OpenMenu();
        Info.SetHomeTeamId(17, true, mine, 0);
        var me = Database.Teams.GetTeamById(17)!;
        var they = Database.Teams.AllTeams.First(t =>
            t.Type == TeamType.Club
            && t.AwayJersey.Type == Database.Teams.GetTeamById(17)!.AwayJersey.Type
            && t.ID != 17
        );
        Assert.NotEqual(me.HomeJersey.Type, me.AwayJersey.Type);
        menu.PreviousSelectedContext.Default();
        Quick.SetupMatchPreview(GameType.Season, 17, mine, 0, they.ID, "", 1, 0);
        Assert.Equal((mine, theirs), (Quick.home.model.CurrentKitType, Quick.away.model.CurrentKitType));
    }
}
