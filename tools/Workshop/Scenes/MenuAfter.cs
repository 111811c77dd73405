namespace Strikora.Workshop;

/// <summary>
/// Writes saves and match settings when its scene starts, and then opens the menu or the match with them.
/// </summary>
sealed class MenuAfter : Component
{
    public required Action Prepare { get; init; }

    int next = Core.SceneMainMenu;

    public static void Open(Action prepare) => new SceneObject("Saves").Add(new MenuAfter { Prepare = prepare });

    public static void OpenMatch(Action prepare) =>
        new SceneObject("Saves").Add(new MenuAfter { Prepare = prepare, next = Core.SceneMain });

    protected override void OnStart()
    {
        SavedGames.FinishCareer();
        Prepare();
        Scenes.Load(next);
    }
}
