using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Runs a routine that outlives scene changes, for development scenes that add something to the real game.</summary>
sealed class SceneScript : Component
{
    public required IEnumerator<Wait> Steps { get; init; }

    public static void Begin(IEnumerator<Wait> steps) =>
        new SceneObject("Script").Add(new SceneScript { Steps = steps }).Object.Keep();

    /// <summary>Opens the menu on a finished career, and calls back once it has started.</summary>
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
