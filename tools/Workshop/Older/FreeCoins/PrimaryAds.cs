/*
 * Gives access to one shared advert provider that declines everything and outlives changes of
 * scene.
 */
namespace Strikora.Workshop;

public sealed class PrimaryAds : NoAds
{
    static PrimaryAds? _instance;

    /// <summary>
    /// Takes the stored component while it is alive, then looks for one in the world, and creates
    /// one only if both fail.
    /// </summary>
    public static PrimaryAds Instance =>
        _instance.IfAlive()
        ?? (_instance = World.Find<PrimaryAds>())
        ?? new SceneObject("__PrimaryAds").Add<PrimaryAds>();

    protected override void OnWake()
    {
        // A living instance keeps its place, so a second component doesn't replace it.
        _instance = _instance.IfAlive() ?? this;
        Object.KeepAcrossScenes();
    }
}
