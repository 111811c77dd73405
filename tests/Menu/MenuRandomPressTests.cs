using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Tests.Menu;

public class MenuRandomPressTests : MenuTest
{
    static readonly Key[] keys =
    [
        Key.Up,
        Key.Down,
        Key.Left,
        Key.Right,
        Key.Enter,
        Key.Enter,
        Key.Escape,
        Key.PadSouth,
        Key.PadEast,
        Key.PadStart,
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Random_presses_leave_all_buttons_working(int seed)
    {
        LoggedErrors.Expect("could not be loaded");
        LoggedErrors.Expect("not now");
        // Matches and levels fail to load, so that the test stays in the menu.
        Scenes.Define(Core.SceneMain, "Broken", _ => throw new IOException("not now"));
        Scenes.Define(Core.ScenePratcise, "Broken too", _ => throw new IOException("not now"));
        World.ExceptionHandler = fault => fault is IOException;
        try
        {
            OpenMenu();
            var random = new Random(seed);
            for (int i = 0; i < 1500; i++)
            {
                if (random.Next(3) == 0)
                {
                    player.PressAndRelease(keys[random.Next(keys.Length)]);
                }
                else if (AllVisibleButtons().ToArray() is { Length: > 0 } all)
                {
                    player.Tap(CentrePixelOf(all[random.Next(all.Length)]));
                }
                RunFrames(random.Next(1, 20));
                if (i % 300 != 299)
                {
                    continue;
                }
                ReturnToHomeScreen();
                Assert.Equal(MenuContext.None, menu.CurrentContext);
                OpenQuickMatch();
                Assert.False(QuickMatchScreen.IsHidden);
            }
        }
        finally
        {
            World.ExceptionHandler = null;
        }
    }

    void ReturnToHomeScreen()
    {
        // The last tap may not be released yet, or the mode that it opened may still be loading.
        RunFrames(2);
        WaitUntil(() => !menu.GameModeLoadingAnim.IsShown);
        for (
            int i = 0;
            i < 20 && (menu.CurrentContext != MenuContext.None || menu.ConfirmWindow is { IsUp: true });
            i++
        )
        {
            RunFrames(150);
            PressKey(Key.Escape);
        }
        RunFrames(150);
        if (menu.ConfirmWindow is { IsUp: true })
        {
            menu.ConfirmWindow.Cancel(true);
        }
        RunFrames(60);
    }

    static IEnumerable<Pressable> AllVisibleButtons() =>
        Stage.Main.Canvases.Where(c => c.Visible && c.TakesInput).SelectMany(ButtonsIn);

    static IEnumerable<Pressable> ButtonsIn(Element e) =>
        !e.Shown ? [] : e.Children.SelectMany(ButtonsIn).Concat(e is Pressable p ? [p] : []);

    static Vector2 CentrePixelOf(Element e) => Vector2.Transform(e.Size / 2, e.LocalToCanvas) * e.Canvas!.PixelsPerUnit;
}
