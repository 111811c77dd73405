namespace Strikora.Foundation;

/// <summary>The player's coins and energy. The encrypted file in which they are stored is read once, on first use.</summary>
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

    /// <summary>Changes a value in memory. <see cref="Save"/> writes it to the disk.</summary>
    public void SetInt(string key, int value) => CryptoPrefs.SetInt(key, value);

    public bool HasKey(string key) => CryptoPrefs.HasKey(key);

    /// <summary>Saves the file if a value has changed. Returns false if that fails.</summary>
    public bool Save() => !CryptoPrefs.IsDirty || CryptoPrefs.Save();

    static SecureData() => Caches.Register(() => _instance = null);
}
