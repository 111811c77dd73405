using Strikora.Menu;

namespace Strikora.Tests.Menu;

/// <summary>Base of tests in the real menu, without a window. The career is already won.</summary>
public abstract class MenuTest : IDisposable
{
    protected readonly GameDriver game = new();
    protected readonly ScriptedInput player;
    protected MainMenu menu = null!;

    protected MenuTest()
    {
        player = game.Player;

        // These tests press buttons while screens are still loading.
        BackgroundWork.EndsAtOnce = false;
    }

    public void Dispose()
    {
        game.Dispose();
        GC.SuppressFinalize(this);
    }

    protected void Frames(int count = 1) => game.Frames(count);

    protected void Await(Func<bool> condition) => game.Await(condition, limit: 300);

    protected void OpenMenu()
    {
        SavedGames.FinishCareer();
        Scenes.Load(Core.SceneMainMenu);
        Await(() => MainMenu.Instance is { BlockButtons: false } && World.Find<QuickMatchNew>() != null);
        menu = MainMenu.Instance!;
        Frames(30);
    }

    protected QuickMatchNew Quick => menu.GetModeByType<QuickMatchNew>(GameModeType.QuickMatch)!;

    protected void OpenQuickMatch()
    {
        game.Press("menu_quickmatch");
        Settle();
    }

    /// <summary>Waits until animations have ended and both teams' figures wear their kits.</summary>
    protected void Settle()
    {
        Frames(30);
        if (Quick is { IsHidden: false } quick)
        {
            Await(() => !quick.home.model.KitLoading && !quick.away.model.KitLoading);
        }
    }

    protected void Strike(Key key) => game.Strike(key);
}
