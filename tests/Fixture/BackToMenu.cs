namespace Strikora.Tests;

/// <summary>Loads the menu as soon as its scene starts. Stands in for a match or a level that a test doesn't play.</summary>
sealed class BackToMenu : Component
{
    protected override void OnStart() => Scenes.Load(Core.SceneMainMenu);
}
