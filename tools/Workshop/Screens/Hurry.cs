using Engine.Interface;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Presses by which somebody who knows the menu by heart gets elsewhere than somebody who looks first: Enter on a button,
/// then perhaps a direction, and Enter again.
/// </summary>
/// <param name="Slowly">Each key, and the button on which it fell.</param>
/// <param name="Changes">What is otherwise in the end than after the slow presses.</param>
/// <param name="IsUnheard">All is as if he had not gone on pressing: he couldn't have seen yet what that answers.</param>
public sealed record Hurry(string Slowly, string Quickly, string[] Changes, bool IsUnheard)
{
    /// <summary>From one press to the next.</summary>
    const float QuickSeconds = .2f;

    /// <summary>Longer than any show that a press begins.</summary>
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

    /// <summary>For seconds after a claim their track makes room for its next step, and a direction goes by what he sees.</summary>
    static readonly string[] screensThatMove = ["quests", "quests-faded"];

    sealed record Result(string Presses, string Focus, Traces Traces)
    {
        /// <summary>If a text or picture has only come or gone, it is a hint that appears by itself.</summary>
        public string[] ChangesTo(Result other)
        {
            string[] changes = [.. Traces.ChangesTo(other.Traces)];
            bool isSame = Focus == other.Focus && changes is [] or [['+' or '-', ..]];
            return isSame ? [] : [.. changes, $"focus at {other.Focus}"];
        }
    }

    public override string ToString() =>
        $"{(IsUnheard ? "unheard" : "WRONG")}\n  slowly:  {Slowly}\n  quickly: {Quickly}\n  {string.Join("\n  ", Changes)}";

    /// <summary>Tries a screen of the menu: each button that keys can reach, or only the one on which it opens.</summary>
    public static IEnumerable<Hurry> On(string screen, bool onlyMain = false) =>
        screensThatMove.Contains(screen) ? [] : ButtonsOf(screen, onlyMain).SelectMany(button => From(screen, button));

    /// <summary>Their places in <see cref="Sight.Buttons"/>; null is the one on which the screen opens.</summary>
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
        // The matches and levels that he starts need no pitch here.
        Scenes.Define(Core.SceneMain, "Match", _ => { });
        Scenes.Define(Core.ScenePratcise, "Practice", _ => { });
        // Whoever takes his time has neither another clock nor other luck.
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

    /// <summary>Tells buttons of the same name apart.</summary>
    static string PlaceOf(Element? element) =>
        element?.Parent is { } parent
            ? $"{PlaceOf(parent)}/{parent.Children.TakeWhile(child => child != element).Count()}"
            : "";
}
