namespace Strikora.Tests;

/// <summary>For a scene that stands in for a match or a level: it leads back to the menu at once.</summary>
sealed class BackToMenu : Component
{
    protected override void OnStart() => Scenes.Load(Core.SceneMainMenu);
}
