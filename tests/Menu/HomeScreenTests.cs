using Engine.Interface;
using Strikora.Content;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Tests.Menu;

public class HomeScreenTests : MenuTest
{
    [Fact]
    public void Buttons_play_their_unlock_animation_and_show_no_hint_afterwards()
    {
        OpenMenu();
        game.Press("settings");
        Preferences.SetInt(MainMenuButtonsWindow.UnlockKey, MainMenuButtonsWindow.UnlockAnimationPendingValue);
        PressKey(Key.Escape);
        var buttons = menu.mainButtonsWindow.unlockableButtons.Select(one => one.button).ToArray();

        WaitUntil(() => buttons.All(button => button is { Locked: true, IsUnlocking: true }));
        WaitUntil(() => !menu.BlockButtons);

        Assert.DoesNotContain(buttons, button => button.Locked);
        Assert.All(buttons, button => Assert.InRange(button.Flash, .9f, 1)); // a flash hides the change from the locked to the unlocked button
        Assert.DoesNotContain(
            buttons.SelectMany(button => button.Children),
            child => child is BriefHint { Shown: true }
        );

        game.Press("settings");
        PressKey(Key.Escape);
        Assert.DoesNotContain(buttons, button => button.Locked);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Only_unlocked_buttons_bounce_from_time_to_time(bool basicsAreWon)
    {
        if (basicsAreWon)
        {
            SavedGames.WriteFinishedCareer();
        }
        game.OpenMenu();
        var home = game.Menu.mainButtonsWindow;
        Pressable[] cards = [home.quickMatchButton.button, home.seasonButton.button, home.tournamentButton.button];
        var hopped = new HashSet<Pressable>();
        for (int frame = 0; frame < 300 * 60; frame++)
        {
            RunFrames();
            hopped.UnionWith(
                home.modesButtons.Select(one => one.button).Concat(cards).Where(button => button.Scale.X > 1.01f)
            );
        }
        Assert.Equal(basicsAreWon ? 6 : 3, hopped.Count);
        Assert.DoesNotContain(hopped, button => button.Locked);
    }

    [Fact]
    public void The_striker_on_the_title_screen_still_kicks_after_a_minute()
    {
        BackgroundWork.FinishesInNextFrame = true;
        Scenes.Load(GameScenes.First);
        game.WaitFor("splash_tap");
        game.RunSeconds(60);
        Assert.InRange(World.Find<FootballerRenderer>()!.Figure!.Progress(1), .45f, .9f);
    }

    [Fact]
    public void The_home_screen_shows_the_captain_of_the_club_just_chosen()
    {
        game.OpenCareer();
        var captain = World.Find<HomeCaptain>()!;
        int before = captain.TeamId;
        game.Press("season_choose");
        game.Press("Kymara");
        game.Press("season_choose");
        game.Press("home");
        Assert.Equal(game.Menu.Progress.SelectedCareerTeamID, captain.TeamId);
        Assert.NotEqual(before, captain.TeamId);
    }

    /// <summary>If the goalkeeper is the captain, a team-mate represents the team in menus.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(9, true)]
    public void Only_the_captain_wears_the_armband_on_the_home_screen(int position, bool wearsArmband)
    {
        const int Club = 17;
        SavedGames.WriteFinishedCareer(Club);
        var captain = Database.Players.GetPlayerByTeamId(Club, position)!;
        TeamCustomizationProgress.Instance.SetTeam(Club, captain.PlayerId);
        OpenMenu();
        Assert.Equal((Club, wearsArmband), (World.Find<HomeCaptain>()!.TeamId, World.Find<HomeCaptain>()!.HasArmband));
    }

    [Fact]
    public void The_header_counts_down_to_the_next_point_of_energy_and_then_adds_it()
    {
        OpenMenu();
        Energy.Instance.UpdateByValue(5 - Energy.Instance.EnergyCount);
        game.Press("settings");
        Energy.Instance.IsRefilling(out int seconds, out _);
        Assert.Contains(Utils.FormatTime(seconds / 60, seconds % 60), VisibleScreen.Texts);

        game.Now += TimeSpan.FromSeconds(seconds);
        game.RunSeconds(2);
        Assert.Contains(VisibleScreen.Texts, text => text.Contains("<b>6</b>", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("help", MenuContext.Help)]
    [InlineData("settings", MenuContext.Settings)]
    [InlineData("label_career", MenuContext.Career)]
    [InlineData("home_quests", MenuContext.DailyQuests)]
    [InlineData("home_trophies", MenuContext.Trophies)]
    [InlineData("home_achievements", MenuContext.Achievements)]
    [InlineData("home_team", MenuContext.Customization)]
    public void Back_leads_from_the_shop_to_the_screen_that_opened_it(string button, MenuContext screen)
    {
        OpenMenu();
        game.Press(button);
        game.Press("plus");
        Assert.Equal(MenuContext.Shop, menu.CurrentContext);

        game.GoBack();

        Assert.Equal(screen, menu.CurrentContext);
    }

    [Fact]
    public void The_editor_stays_in_its_region_when_it_changes_to_nations()
    {
        OpenMenu();
        game.Press("home_team");
        game.Press("next");
        game.Press("quickmatch_nations");

        var chosen = World.Find<TeamCustomization>()!.teams.Selected!.TeamDef!;
        Assert.Equal(TeamType.Nation, chosen.Type);
        Assert.True(chosen.HasType(TeamTypeFlag.America));
    }
}
