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

    protected override void OnQuit() => CryptoPrefs.MainFile?.SaveOnQuit();
}
