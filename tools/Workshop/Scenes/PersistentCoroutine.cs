using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>
/// Runs a coroutine that continues across scene changes, for development scenes that add something to the real game.
/// </summary>
sealed class PersistentCoroutine : Component
{
    public required IEnumerator<Wait> Steps { get; init; }

    public static void Start(IEnumerator<Wait> steps) =>
        new SceneObject("Script").Add(new PersistentCoroutine { Steps = steps }).Object.KeepAcrossScenes();

    /// <summary>
    /// Opens the menu with a finished career, and calls <paramref name="show"/> once the menu has started.
    /// </summary>
    public static void RunInMenu(Action<MainMenu> show, Action? prepare = null)
    {
        PreparedScene.OpenMenu(prepare ?? (() => { }));
        Start(WaitForMenu(show));
    }

    protected override void OnStart() => Run(Steps);

    static IEnumerator<Wait> WaitForMenu(Action<MainMenu> show)
    {
        yield return Wait.While(() => MainMenu.Instance is not { HasStarted: true });
        show(MainMenu.Instance!);
    }
}
