namespace Strikora.Foundation;

/// <summary>
/// The game's encrypted store of values. If its settings file is missing, reading returns default values and nothing is
/// saved.
/// </summary>
public static class CryptoPrefs
{
    static CryptoPrefsFile? _mainFile;

    public static CryptoPrefsFile? MainFile
    {
        get
        {
            if (_mainFile != null)
            {
                return _mainFile;
            }
            if (
                DefinitionFiles.Load<CryptoPrefsSettings>(CryptoPrefsSettings.CRYPTO_PREFS_ASSET_NAME)
                is not { } settings
            )
            {
                Log.Error("CryptoPrefs settings file not found.");
                return null;
            }
            _mainFile = new(settings.DefaultFileName, settings.CryptographyKey);
            CryptoPrefsSaver.SpawnOnce();
            return _mainFile;
        }
    }

    public static bool IsDirty => MainFile?.Dirty ?? false;

    public static DataEncryptorResponse Load() => MainFile?.Load() ?? DataEncryptorResponse.UnknownException;

    public static bool Save() => MainFile?.Save() ?? false;

    public static bool HasKey(string key) => MainFile?.HasKey(key) ?? false;

    public static void DeleteKey(string key) => MainFile?.DeleteKey(key);

    public static void DeleteAll() => MainFile?.DeleteAll();

    public static bool GetBool(string key, bool defaultValue) =>
        MainFile is { } file ? file.GetBool(key, defaultValue) : defaultValue;

    public static void SetBool(string key, bool value) => MainFile?.SetBool(key, value);

    public static bool[]? GetBoolArray(string key, bool[]? defaultValue) =>
        MainFile is { } file ? file.GetBoolArray(key, defaultValue) : defaultValue;

    public static void SetBoolArray(string key, bool[]? value) => MainFile?.SetBoolArray(key, value);

    public static byte GetByte(string key, byte defaultValue) =>
        MainFile is { } file ? file.GetByte(key, defaultValue) : defaultValue;

    public static void SetByte(string key, byte value) => MainFile?.SetByte(key, value);

    public static byte[]? GetByteArray(string key, byte[]? defaultValue) =>
        MainFile is { } file ? file.GetByteArray(key, defaultValue) : defaultValue;

    public static void SetByteArray(string key, byte[]? value) => MainFile?.SetByteArray(key, value);

    public static float GetFloat(string key, float defaultValue) =>
        MainFile is { } file ? file.GetFloat(key, defaultValue) : defaultValue;

    public static void SetFloat(string key, float value) => MainFile?.SetFloat(key, value);

    public static float[]? GetFloatArray(string key, float[]? defaultValue) =>
        MainFile is { } file ? file.GetFloatArray(key, defaultValue) : defaultValue;

    public static void SetFloatArray(string key, float[]? value) => MainFile?.SetFloatArray(key, value);

    public static int GetInt(string key, int defaultValue) =>
        MainFile is { } file ? file.GetInt(key, defaultValue) : defaultValue;

    public static void SetInt(string key, int value) => MainFile?.SetInt(key, value);

    public static int[]? GetIntArray(string key, int[]? defaultValue) =>
        MainFile is { } file ? file.GetIntArray(key, defaultValue) : defaultValue;

    public static void SetIntArray(string key, int[]? value) => MainFile?.SetIntArray(key, value);

    public static long GetLong(string key, long defaultValue) =>
        MainFile is { } file ? file.GetLong(key, defaultValue) : defaultValue;

    public static void SetLong(string key, long value) => MainFile?.SetLong(key, value);

    public static long[]? GetLongArray(string key, long[]? defaultValue) =>
        MainFile is { } file ? file.GetLongArray(key, defaultValue) : defaultValue;

    public static void SetLongArray(string key, long[]? value) => MainFile?.SetLongArray(key, value);

    public static string? GetString(string key, string? defaultValue) =>
        MainFile is { } file ? file.GetString(key, defaultValue) : defaultValue;

    public static void SetString(string key, string? value) => MainFile?.SetString(key, value);

    public static string?[]? GetStringArray(string key, string?[]? defaultValue) =>
        MainFile is { } file ? file.GetStringArray(key, defaultValue) : defaultValue;

    public static void SetStringArray(string key, string?[]? value) => MainFile?.SetStringArray(key, value);

    public static Colour GetColor(string key) => MainFile is { } file ? file.GetColor(key) : Colour.White;

    public static Colour GetColor(string key, Colour defaultValue) =>
        MainFile is { } file ? file.GetColor(key, defaultValue) : defaultValue;

    public static void SetColor(string key, Colour value) => MainFile?.SetColor(key, value);

    public static Quaternion GetQuaternion(string key) =>
        MainFile is { } file ? file.GetQuaternion(key) : Quaternion.Identity;

    public static Quaternion GetQuaternion(string key, Quaternion defaultValue) =>
        MainFile is { } file ? file.GetQuaternion(key, defaultValue) : defaultValue;

    public static void SetQuaternion(string key, Quaternion value) => MainFile?.SetQuaternion(key, value);

    public static Vector2 GetVector2(string key, Vector2 defaultValue = default) =>
        MainFile is { } file ? file.GetVector2(key, defaultValue) : defaultValue;

    public static void SetVector2(string key, Vector2 value) => MainFile?.SetVector2(key, value);

    public static Vector3 GetVector3(string key, Vector3 defaultValue = default) =>
        MainFile is { } file ? file.GetVector3(key, defaultValue) : defaultValue;

    public static void SetVector3(string key, Vector3 value) => MainFile?.SetVector3(key, value);

    public static Vector4 GetVector4(string key, Vector4 defaultValue = default) =>
        MainFile is { } file ? file.GetVector4(key, defaultValue) : defaultValue;

    public static void SetVector4(string key, Vector4 value) => MainFile?.SetVector4(key, value);

    public static Colour[]? GetColorArray(string key, Colour[]? defaultValue) =>
        MainFile is { } file ? file.GetColorArray(key, defaultValue) : defaultValue;

    public static void SetColorArray(string key, Colour[]? value) => MainFile?.SetColorArray(key, value);

    public static Quaternion[]? GetQuaternionArray(string key, Quaternion[]? defaultValue) =>
        MainFile is { } file ? file.GetQuaternionArray(key, defaultValue) : defaultValue;

    public static void SetQuaternionArray(string key, Quaternion[]? value) => MainFile?.SetQuaternionArray(key, value);

    public static Vector2[]? GetVector2Array(string key, Vector2[]? defaultValue) =>
        MainFile is { } file ? file.GetVector2Array(key, defaultValue) : defaultValue;

    public static void SetVector2Array(string key, Vector2[]? value) => MainFile?.SetVector2Array(key, value);

    public static Vector3[]? GetVector3Array(string key, Vector3[]? defaultValue) =>
        MainFile is { } file ? file.GetVector3Array(key, defaultValue) : defaultValue;

    public static void SetVector3Array(string key, Vector3[]? value) => MainFile?.SetVector3Array(key, value);

    public static Vector4[]? GetVector4Array(string key, Vector4[]? defaultValue) =>
        MainFile is { } file ? file.GetVector4Array(key, defaultValue) : defaultValue;

    public static void SetVector4Array(string key, Vector4[]? value) => MainFile?.SetVector4Array(key, value);

    static CryptoPrefs() => Caches.Register(() => _mainFile = null);
}
