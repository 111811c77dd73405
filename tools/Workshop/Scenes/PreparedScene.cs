namespace Strikora.Workshop;

/// <summary>Writes saves and match settings when its scene starts, and then opens the menu or the match with them.</summary>
sealed class PreparedScene : Component
{
    public required Action Prepare { get; init; }

    int nextScene = Core.SceneMainMenu;

    public static void OpenMenu(Action prepare) =>
        new SceneObject("Saves").Add(new PreparedScene { Prepare = prepare });

    public static void OpenMatch(Action prepare) =>
        new SceneObject("Saves").Add(new PreparedScene { Prepare = prepare, nextScene = Core.SceneMain });

    protected override void OnStart()
    {
        SavedGames.WriteFinishedCareer();
        Prepare();
        Scenes.Load(nextScene);
    }
}
