namespace Strikora.Foundation;

/// <summary>Saves the encrypted store when the game ends.</summary>
public sealed class CryptoPrefsSaver : Component
{
    public static void SpawnOnce()
    {
        if (World.Find<CryptoPrefsSaver>() == null)
        {
            new SceneObject("CryptoPrefsSaver").Add<CryptoPrefsSaver>();
        }
    }

    protected override void OnWake() => Object.Keep();

    /// <summary>
    /// Only what has changed: a new date alone would reach the other computers of a synced folder late, when somebody may
    /// play there already, and pass for new progress.
    /// </summary>
    protected override void OnQuit()
    {
        if (CryptoPrefs.IsDirty)
        {
            CryptoPrefs.Save();
        }
    }
}
