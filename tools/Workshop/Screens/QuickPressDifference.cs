using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// A sequence of key presses whose result depends on how quickly they follow each other: Enter on a button, an optional
/// direction, and Enter again.
/// </summary>
/// <param name="SlowPresses">The slow presses: each key, and the button that had the focus.</param>
/// <param name="Differences">How the game after the quick presses differs from the game after the slow ones.</param>
/// <param name="IsPressIgnored">
/// Whether the game only ignored the last presses. That is right, because the player couldn't yet see what these presses
/// would act on.
/// </param>
public sealed record QuickPressDifference(
    string SlowPresses,
    string QuickPresses,
    string[] Differences,
    bool IsPressIgnored
)
{
    const float SecondsBetweenQuickPresses = .2f;

    /// <summary>Time between slow presses. It is longer than any animation that a press starts.</summary>
    const float SecondsBetweenSlowPresses = 3;

    const float PressSeconds = .1f;

    static readonly Key[][] testedPresses =
    [
        [Key.Enter, Key.Enter],
        [Key.Enter, Key.Left, Key.Enter],
        [Key.Enter, Key.Right, Key.Enter],
        [Key.Enter, Key.Up, Key.Enter],
        [Key.Enter, Key.Down, Key.Enter],
    ];

    /// <summary>
    /// Screens that aren't tested. Their reward track moves for some seconds after a claim, so the target of a direction key
    /// depends on the moment.
    /// </summary>
    static readonly string[] untestedScreens = ["quests", "quests-faded"];

    sealed record Result(string Presses, string FocusedElement, GameSnapshot Snapshot)
    {
        /// <summary>
        /// Returns what differs in another result. A single text or picture that has appeared or disappeared doesn't count,
        /// since hints do that by themselves.
        /// </summary>
        public string[] DifferencesTo(Result other)
        {
            string[] changes = [.. Snapshot.ListChangesTo(other.Snapshot)];
            bool isHint = changes is [['+' or '-', ..] only] && !only.Contains(" | ", StringComparison.Ordinal);
            bool isSame = FocusedElement == other.FocusedElement && (changes is [] || isHint);
            return isSame ? [] : [.. changes, $"focus at {other.FocusedElement}"];
        }
    }

    public override string ToString() =>
        $"{(IsPressIgnored ? "ignored" : "WRONG")}\n  slowly:  {SlowPresses}\n  quickly: {QuickPresses}\n  {string.Join("\n  ", Differences)}";

    /// <summary>
    /// Tests a screen of the menu: every button that keys can reach, or only the button that has the focus when the
    /// screen opens.
    /// </summary>
    public static IEnumerable<QuickPressDifference> FindOnScreen(string screen, bool onlyInitialFocus = false) =>
        untestedScreens.Contains(screen)
            ? []
            : ButtonsToTest(screen, onlyInitialFocus).SelectMany(button => TestButton(screen, button));

    /// <summary>
    /// Returns the buttons to test, as indices in <see cref="VisibleScreen.PressableButtons"/>. Null stands for the button
    /// that has the focus when the screen opens.
    /// </summary>
    static IEnumerable<int?> ButtonsToTest(string screen, bool onlyInitialFocus)
    {
        int count;
        using (Open(screen))
        {
            if (MainMenu.Instance == null)
            {
                return [];
            }
            count = VisibleScreen.PressableButtons.Count();
        }
        return onlyInitialFocus
            ? [null]
            : Enumerable.Range(0, count).Where(button => CanReach(screen, button)).Cast<int?>();
    }

    static bool CanReach(string screen, int button)
    {
        using var game = Open(screen);
        try
        {
            game.HoverOrFocus(VisibleScreen.PressableButtons.ElementAt(button));
            return true;
        }
        catch (DriverException)
        {
            return false;
        }
    }

    static IEnumerable<QuickPressDifference> TestButton(string screen, int? button)
    {
        foreach (var keys in testedPresses)
        {
            var slowly = Play(screen, button, keys, SecondsBetweenSlowPresses);
            var quickly = Play(screen, button, keys, SecondsBetweenQuickPresses);
            string[] changes = slowly.DifferencesTo(quickly);
            if (changes.Length > 0)
            {
                bool isUnheard = Enumerable
                    .Range(1, keys.Length - 1)
                    .Any(heard =>
                        Play(screen, button, keys[..heard], SecondsBetweenSlowPresses).DifferencesTo(quickly).Length
                        == 0
                    );
                yield return new(slowly.Presses, quickly.Presses, changes, isUnheard);
            }
        }
    }

    static GameDriver Open(string screen)
    {
        var game = new GameDriver();
        ScreenTable.OpenersByScreenName[screen](game);
        game.WaitForAnimations();
        game.CurrentDevice = InputDevice.Keys;
        return game;
    }

    static Result Play(string screen, int? button, Key[] keys, float seconds)
    {
        using var game = Open(screen);
        if (button is { } index)
        {
            game.HoverOrFocus(VisibleScreen.PressableButtons.ElementAt(index));
            game.WaitForAnimations();
        }
        // A press may start a match or level, for which an empty scene is enough in this test.
        Scenes.Define(Core.SceneMain, "Match", _ => { });
        Scenes.Define(Core.ScenePratcise, "Practice", _ => { });
        // The clock stands still and the random numbers repeat, so that slow and quick presses meet the same
        // conditions.
        var now = game.Now;
        game.BeforeFrame = () => game.Now = now;
        var pressed = new List<string>();
        foreach (var key in keys)
        {
            GameRandom.Seed(1);
            pressed.Add(
                $"{key} on {(Stage.Main.Focus.Current is { } focus ? VisibleScreen.DescribeButton(focus) : "nothing")}"
            );
            game.Controls.Press(key);
            game.RunSeconds(PressSeconds);
            game.Controls.Release(key);
            game.RunSeconds(seconds - PressSeconds);
        }
        game.RunSeconds(2 * SecondsBetweenSlowPresses);
        game.WaitForBannersToEnd();
        return new(string.Join(", ", pressed), TreePathOf(Stage.Main.Focus.Current), new());
    }

    /// <summary>
    /// Returns the position of an element in the tree of elements, which tells buttons of the same name apart.
    /// </summary>
    static string TreePathOf(Element? element) =>
        element?.Parent is { } parent
            ? $"{TreePathOf(parent)}/{parent.Children.TakeWhile(child => child != element).Count()}"
            : "";
}
