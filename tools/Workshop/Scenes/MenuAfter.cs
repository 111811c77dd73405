namespace Strikora.Workshop;

/// <summary>Writes saves and the game's record once its scene has woken, and then opens the menu on them.</summary>
sealed class MenuAfter : Component
{
    public required Action Prepare { get; init; }

    public static void Open(Action prepare) => new SceneObject("Saves").Add(new MenuAfter { Prepare = prepare });

    protected override void OnStart()
    {
        SavedGames.FinishCareer();
        Prepare();
        Scenes.Load(Core.SceneMainMenu);
    }
}
