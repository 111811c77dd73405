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

    protected override void OnWake() => Object.KeepAcrossScenes();

    /// <summary>
    /// Saves only if a value has changed. In a folder that is synchronised between computers, a new date alone would make
    /// the file look like new progress.
    /// </summary>
    protected override void OnQuit()
    {
        if (CryptoPrefs.IsDirty)
        {
            CryptoPrefs.Save();
        }
    }
}
