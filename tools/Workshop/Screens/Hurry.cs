using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// A series of key presses that has another result when it is entered quickly than when it is entered slowly: Enter on
/// a button, then perhaps a direction, and Enter again.
/// </summary>
/// <param name="Slowly">The slow presses: each key, and the button that had the focus.</param>
/// <param name="Changes">What differs after the quick presses from the result of the slow ones.</param>
/// <param name="IsUnheard">
/// Whether the game only ignored the last presses. That is right: the player couldn't have seen yet what these presses
/// would answer.
/// </param>
public sealed record Hurry(string Slowly, string Quickly, string[] Changes, bool IsUnheard)
{
    /// <summary>Seconds between two quick presses.</summary>
    const float QuickSeconds = .2f;

    /// <summary>Seconds between two slow presses: longer than any animation that a press starts.</summary>
    const float SlowSeconds = 3;

    const float PressSeconds = .1f;

    static readonly Key[][] presses =
    [
        [Key.Enter, Key.Enter],
        [Key.Enter, Key.Left, Key.Enter],
        [Key.Enter, Key.Right, Key.Enter],
        [Key.Enter, Key.Up, Key.Enter],
        [Key.Enter, Key.Down, Key.Enter],
    ];

    /// <summary>
    /// Screens that aren't tested. After a claim, their reward track moves for some seconds, and a direction key leads
    /// to whatever is visible at that moment.
    /// </summary>
    static readonly string[] screensThatMove = ["quests", "quests-faded"];

    sealed record Result(string Presses, string Focus, Traces Traces)
    {
        /// <summary>
        /// Returns what differs in another result. A single text or picture that has only appeared or disappeared
        /// doesn't count: it is a hint that appears by itself.
        /// </summary>
        public string[] ChangesTo(Result other)
        {
            string[] changes = [.. Traces.ChangesTo(other.Traces)];
            bool isSame = Focus == other.Focus && changes is [] or [['+' or '-', ..]];
            return isSame ? [] : [.. changes, $"focus at {other.Focus}"];
        }
    }

    public override string ToString() =>
        $"{(IsUnheard ? "ignored" : "WRONG")}\n  slowly:  {Slowly}\n  quickly: {Quickly}\n  {string.Join("\n  ", Changes)}";

    /// <summary>
    /// Tests a screen of the menu: every button that keys can reach, or only the button that has the focus when the
    /// screen opens.
    /// </summary>
    public static IEnumerable<Hurry> On(string screen, bool onlyMain = false) =>
        screensThatMove.Contains(screen) ? [] : ButtonsOf(screen, onlyMain).SelectMany(button => From(screen, button));

    /// <summary>
    /// Returns the buttons to test, as indices in <see cref="Sight.Buttons"/>. Null stands for the button that has the
    /// focus when the screen opens.
    /// </summary>
    static IEnumerable<int?> ButtonsOf(string screen, bool onlyMain)
    {
        int count;
        using (Open(screen))
        {
            if (MainMenu.Instance == null)
            {
                return [];
            }
            count = Sight.Buttons.Count();
        }
        return onlyMain ? [null] : Enumerable.Range(0, count).Where(button => CanReach(screen, button)).Cast<int?>();
    }

    static bool CanReach(string screen, int button)
    {
        using var game = Open(screen);
        try
        {
            game.Reach(Sight.Buttons.ElementAt(button));
            return true;
        }
        catch (DriverException)
        {
            return false;
        }
    }

    static IEnumerable<Hurry> From(string screen, int? button)
    {
        foreach (var keys in presses)
        {
            var slowly = Play(screen, button, keys, SlowSeconds);
            var quickly = Play(screen, button, keys, QuickSeconds);
            string[] changes = slowly.ChangesTo(quickly);
            if (changes.Length > 0)
            {
                bool isUnheard = Enumerable
                    .Range(1, keys.Length - 1)
                    .Any(heard => Play(screen, button, keys[..heard], SlowSeconds).ChangesTo(quickly).Length == 0);
                yield return new(slowly.Presses, quickly.Presses, changes, isUnheard);
            }
        }
    }

    static GameDriver Open(string screen)
    {
        var game = new GameDriver();
        ScreenTable.Rows[screen](game);
        game.Settle();
        game.Means = InputMeans.Keys;
        return game;
    }

    static Result Play(string screen, int? button, Key[] keys, float seconds)
    {
        using var game = Open(screen);
        if (button is { } index)
        {
            game.Reach(Sight.Buttons.ElementAt(index));
            game.Settle();
        }
        // A press may start a match or level. Empty scenes are enough for this test.
        Scenes.Define(Core.SceneMain, "Match", _ => { });
        Scenes.Define(Core.ScenePratcise, "Practice", _ => { });
        // The clock stands still and the random numbers repeat, so that slow and quick presses meet the same
        // conditions.
        var now = game.Now;
        game.BeforeFrame = () => game.Now = now;
        var pressed = new List<string>();
        foreach (var key in keys)
        {
            Chance.Seed(1);
            pressed.Add($"{key} on {(Stage.Main.Focus.On is { } focus ? Sight.NameOf(focus) : "nothing")}");
            game.Player.Press(key);
            game.Seconds(PressSeconds);
            game.Player.Release(key);
            game.Seconds(seconds - PressSeconds);
        }
        game.Seconds(2 * SlowSeconds);
        game.AwaitBanners();
        return new(string.Join(", ", pressed), PlaceOf(Stage.Main.Focus.On), new());
    }

    /// <summary>
    /// Returns the position of an element in the tree of elements, which tells buttons of the same name apart.
    /// </summary>
    static string PlaceOf(Element? element) =>
        element?.Parent is { } parent
            ? $"{PlaceOf(parent)}/{parent.Children.TakeWhile(child => child != element).Count()}"
            : "";
}
