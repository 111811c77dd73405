using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>Which file the encrypted store uses.</summary>
public sealed class CryptoPrefsSettings
{
    public const string CRYPTO_PREFS_ASSET_NAME = "CryptoPrefsSettings";

    /// <summary>The file's name without its extension.</summary>
    public string DefaultFileName { get; init; } = "";

    // Neither is read: the password decides whether the file is encrypted, and the device identifier is always the salt.
    public bool EnableEncryption { get; init; }
    public bool PerDeviceEncryption { get; init; }

    /// <summary>The password. It belongs to the installation, not to the game's data.</summary>
    [JsonIgnore]
    public string CryptographyKey => InstallationSecret.Password;
}
