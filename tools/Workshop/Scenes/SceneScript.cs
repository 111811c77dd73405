using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Runs a coroutine that continues across scene changes, for development scenes that add something to the real game.
/// </summary>
sealed class SceneScript : Component
{
    public required IEnumerator<Wait> Steps { get; init; }

    public static void Begin(IEnumerator<Wait> steps) =>
        new SceneObject("Script").Add(new SceneScript { Steps = steps }).Object.Keep();

    /// <summary>
    /// Opens the menu with a finished career, and calls <paramref name="show"/> once the menu has started.
    /// </summary>
    public static void InMenu(Action<MainMenu> show, Action? prepare = null)
    {
        MenuAfter.Open(prepare ?? (() => { }));
        Begin(AfterMenuStart(show));
    }

    protected override void OnStart() => Run(Steps);

    static IEnumerator<Wait> AfterMenuStart(Action<MainMenu> show)
    {
        yield return Wait.While(() => MainMenu.Instance is not { HasStarted: true });
        show(MainMenu.Instance!);
    }
}
