namespace Strikora.Foundation;

/// <summary>Coins and energy, in the encrypted file. It is read once, on first use.</summary>
public sealed class SecureData
{
    static SecureData? _instance;

    SecureData()
    {
        LoadResponse = CryptoPrefs.Load();
        LoadSuccessful = LoadResponse is DataEncryptorResponse.OK or DataEncryptorResponse.NewFile;
    }

    public static SecureData Instance => _instance ??= new();

    public DataEncryptorResponse LoadResponse { get; }
    public bool LoadSuccessful { get; }

    public int GetInt(string key, int defaultValue) => CryptoPrefs.GetInt(key, defaultValue);

    /// <summary>In memory only, until <see cref="Save"/>.</summary>
    public void SetInt(string key, int value) => CryptoPrefs.SetInt(key, value);

    public bool HasKey(string key) => CryptoPrefs.HasKey(key);

    /// <summary>Writes only when something was set.</summary>
    public bool Save() => !CryptoPrefs.IsDirty || CryptoPrefs.Save();

    static SecureData() => Caches.Register(() => _instance = null);
}
