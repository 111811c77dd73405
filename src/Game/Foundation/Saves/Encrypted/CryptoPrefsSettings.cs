using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>Settings of the encrypted store.</summary>
public sealed class CryptoPrefsSettings
{
    public const string CRYPTO_PREFS_ASSET_NAME = "CryptoPrefsSettings";

    /// <summary>Name of the file without its extension.</summary>
    public string DefaultFileName { get; init; } = "";

    // The game ignores these two settings. It always encrypts the file, with the device identifier as salt.
    public bool EnableEncryption { get; init; }
    public bool PerDeviceEncryption { get; init; }

    /// <summary>
    /// Password of the encrypted file. Each installation creates its own, so the game's data doesn't contain it.
    /// </summary>
    [JsonIgnore]
    public string CryptographyKey => InstallationSecret.Password;
}
