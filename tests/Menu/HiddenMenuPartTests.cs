using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Menu;

/// <summary>Tests parts of the menu that no button of the home screen opens.</summary>
public class HiddenMenuPartTests
{
    [Fact]
    public void The_practice_menu_shows_the_map_of_the_basics_until_the_back_key_is_pressed()
    {
        using var game = new GameDriver();
        SavedGames.WriteCareerUpTo(stop: 3);
        game.OpenMenu();
        game.OpenCareer();
        game.Press("home");
        game.WaitForAnimations();

        game.Menu.PratciseClicked(audio: true);
        game.WaitForAnimations();
        Assert.Equal(MenuContext.Pratcise, game.Menu.CurrentContext);
        Assert.False(game.Career.IsHidden);

        game.PressKey(Key.Escape);
        game.WaitForAnimations();
        Assert.Equal(MenuContext.Career, game.Menu.CurrentContext);
        Assert.True(game.Career.IsHidden);
    }

    [Fact]
    public void A_window_ignores_commands_while_it_is_sliding_out()
    {
        using var game = new GameDriver();
        var owner = new SceneObject("window");
        float away = 0;
        owner.Add<StateMachine>(machine => MenuWindowAnimation.Build(machine, owner, share => away = share));
        var window = owner.Add<MenuWindow>();
        game.RunFrames();

        window.Close();
        window.Open();
        game.WaitForAnimations();
        Assert.Equal((1f, true, false), (away, window.Closed, window.IsAnimating));

        window.Open();
        game.WaitForAnimations();
        Assert.Equal((0f, false), (away, window.Closed));
    }
}
