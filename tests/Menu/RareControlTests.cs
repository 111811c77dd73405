using Strikora.Menu;

namespace Strikora.Tests.Menu;

public sealed class RareControlTests : IDisposable
{
    readonly GameDriver game = new();

    public void Dispose()
    {
        SoundSettings.ToggleSounds(true);
        game.Dispose();
    }

    void Open(string screen)
    {
        ScreenTable.OpenersByScreenName[screen](game);
        game.WaitForAnimations();
    }

    [Fact]
    public void The_pause_menu_of_a_level_can_switch_the_sound_off()
    {
        Open("level-pause");
        game.Press("label_on");
        Assert.False(SoundSettings.Sounds);
    }

    [Fact]
    public void The_kit_button_of_the_daily_challenges_opens_the_kit_chooser()
    {
        Open("challenges-ladder");
        game.Press(game.DailyChallengesScreen.Parts.KitButton);
        Assert.True(game.Menu.chooseKitWindow.IsUp);
    }

    [Fact]
    public void The_keyboard_on_the_screen_changes_case()
    {
        Open("editor-keyboard");
        string[] before = VisibleScreen.Texts;
        game.Press("up");
        Assert.NotEqual(before, VisibleScreen.Texts);
    }

    [Fact]
    public void The_keyboard_on_the_screen_has_all_letters_of_the_games_languages()
    {
        const string Letters =
            "abcdefghijklmnopqrstuvwxyz" + "àáâãäçèéêëìíîïñòóôõöùúûüß" + "абвгдеёжзийклмнопрстуфхцчшщъыьэюя";
        Open("editor-keyboard");
        var keys = new HashSet<string>();
        for (int page = 0; page < 3; page++)
        {
            keys.UnionWith(VisibleScreen.Texts);
            game.Press("language");
        }
        Assert.DoesNotContain(Letters, letter => !keys.Contains($"{letter}"));
    }

    [Fact]
    public void With_a_locked_kit_the_quick_match_does_not_continue_and_the_padlock_shakes()
    {
        const int MostTaps = 20;
        Open("quick-match-teams");
        var quick = game.Menu.GetModeByType<QuickMatchNew>(GameModeType.QuickMatch)!;
        var goOn = VisibleScreen.CentrePixelOf(VisibleScreen.FindButton("label_continue")!);
        for (int taps = 0; !quick.home.model.IsOnLockedKit; taps++)
        {
            Assert.True(taps < MostTaps, "No kit is locked.");
            game.Controls.Tap(VisibleScreen.CentrePixelOf(quick.home.model.view));
            game.WaitForAnimations();
        }
        string[] before = VisibleScreen.Texts;
        game.Controls.Tap(goOn);
        game.WaitUntil(() => quick.home.model.lockImage.Position.X != 0, timeoutSeconds: 1);
        game.WaitForAnimations();
        Assert.Equal(before, VisibleScreen.Texts);
    }

    [Fact]
    public void A_dragged_figure_rotates_and_then_rotates_back()
    {
        Open("editor-teams");
        var model = ((TeamCustomization)game.Menu.teamCustomizationWindow).playerModel;
        var front = model.body.Forward;
        var middle = VisibleScreen.CentrePixelOf(model.view);
        game.Drag(middle, middle + new Vector2(150, 0));
        Assert.True(Vector3.Distance(front, model.body.Forward) > .3f);
        game.RunSeconds(3);
        Assert.True(Vector3.Distance(front, model.body.Forward) < .01f);
    }

    /// <summary>A key can open another screen while the finger still drags the figure.</summary>
    [Fact]
    public void A_figure_that_is_reset_while_it_is_dragged_stays_reset()
    {
        Open("editor-teams");
        var model = ((TeamCustomization)game.Menu.teamCustomizationWindow).playerModel;
        var front = model.body.Forward;
        var middle = VisibleScreen.CentrePixelOf(model.view);
        for (int move = 0; move <= 8; move++)
        {
            game.Controls.Touch(middle + new Vector2(20 * move, 0));
            game.RunFrames();
        }
        model.DefaultAnimation();
        game.Controls.Lift();
        game.RunSeconds(.5f);
        Assert.True(Vector3.Distance(front, model.body.Forward) < .01f);
    }

    [Fact]
    public void Unclaimed_experience_is_claimed_when_the_menu_starts_which_opens_the_career()
    {
        SavedGames.WriteCareerUpTo(stop: 3);
        GameData.SetInt(Core.LevelUpXPCurrent, 10);
        game.OpenMenu();
        Assert.Equal(10, Leveling.Instance!.ClaimedXp);
        Assert.False(game.Career.IsHidden);
    }
}
