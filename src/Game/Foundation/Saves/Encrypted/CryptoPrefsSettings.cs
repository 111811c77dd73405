using System.Text.Json.Serialization;

namespace Strikora.Foundation;

/// <summary>Which file the encrypted store uses.</summary>
public sealed class CryptoPrefsSettings
{
    public const string CRYPTO_PREFS_ASSET_NAME = "CryptoPrefsSettings";

    /// <summary>Without its ending.</summary>
    public string DefaultFileName { get; init; } = "";

    // Neither is asked: the password decides whether the file is encrypted, and the device always belongs to its key.
    public bool EnableEncryption { get; init; }
    public bool PerDeviceEncryption { get; init; }

    /// <summary>The password. It belongs to the installation, not to the game's data.</summary>
    [JsonIgnore]
    public string CryptographyKey => InstallationSecret.Password;
}
