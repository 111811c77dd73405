using Strikora.Menu;

namespace Strikora.Tests.Menu;

/// <summary>What a finished competition has left behind is kept, whichever scene comes next.</summary>
public class ReturnTests : MenuTest
{
    [Fact]
    public void The_end_of_the_basics_opens_six_modes()
    {
        Preferences.SetInt("finished", Core.TypePratcise);
        OpenMenu();
        Assert.Equal(
            (0, 1, 1),
            (Preferences.GetInt("finished"), Preferences.GetInt("unlockCopa"), Preferences.GetInt("unlockSeason"))
        );
        Assert.Equal((MenuContext.None, false), (menu.CurrentContext, menu.mainButtonsWindow!.BlockAnimation));
    }

    [Theory]
    [InlineData(17, true)]
    [InlineData(0, false)]
    public void A_season_s_trophy_goes_to_the_team_that_won_it(int team, bool isKept)
    {
        Preferences.SetInt("reward", Core.TypeSeason);
        Preferences.SetInt("finished", Core.TypeSeason);
        GameData.SetInt(Core.SeasonVersionKey, 1);
        GameData.SetInt(Core.SelectedSeasonTeamIDKey, team);
        OpenMenu();
        int node = Database.Trophies.GetTrophyByType(GameType.Season)!.CareerId;
        Assert.Equal(
            isKept,
            menu.GetGameModeProgress<CareerProgress>(GameModeType.Career_Basics)!.GetProgressById(node, out var trophy)
                && trophy.Completed
        );
        Assert.Equal(isKept, menu.AnyTrophyNotSeen());
        Assert.Equal(isKept, Preferences.GetInt("finished") == 0);
    }
}
