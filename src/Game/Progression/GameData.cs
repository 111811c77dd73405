namespace Strikora.Progression;

/// <summary>
/// Preferences that detect changes made by hand, because a digest is stored with each value. Reading a value always
/// delivers it, and returns whether its digest matches.
/// </summary>
public static class GameData
{
    const string PreferenceHashFormat = "{0}_integrity";

    /// <summary>Salt for the digests: 36 random characters, created for each installation.</summary>
    static string HashSalt => InstallationSecret.Salt;

    public static bool GetInt(string key, out int ret) => GetInt(key, HashSalt, checkIntegrity: true, out ret);

    public static bool GetInt(string key, string extraSalt, bool checkIntegrity, out int ret)
    {
        ret = Preferences.GetInt(key);
        return !checkIntegrity || Matches(key, ToText(ret), extraSalt);
    }

    public static void SetInt(string key, int value) => SetInt(key, value, HashSalt, checkIntegrity: true);

    public static void SetInt(string key, int value, string extraSalt, bool checkIntegrity)
    {
        Preferences.SetInt(key, value);
        if (checkIntegrity)
        {
            StoreDigest(key, ToText(value), extraSalt);
        }
    }

    public static bool GetString(string key, out string ret) => GetString(key, HashSalt, checkIntegrity: true, out ret);

    /// <summary>Reads a text. An empty text never passes the integrity check.</summary>
    public static bool GetString(string key, string extraSalt, bool checkIntegrity, out string ret)
    {
        ret = Preferences.GetString(key);
        return !checkIntegrity || (ret != "" && Matches(key, ret, extraSalt));
    }

    public static void SetString(string key, string value) => SetString(key, value, HashSalt, checkIntegrity: true);

    public static void SetString(string key, string value, string extraSalt, bool checkIntegrity)
    {
        Preferences.SetString(key, value);
        if (checkIntegrity)
        {
            StoreDigest(key, value, extraSalt);
        }
    }

    public static bool HasKey(string key) => Preferences.Has(key);

    public static bool RemoveKey(string key)
    {
        if (!Preferences.Has(key))
        {
            return false;
        }
        Preferences.Delete(key);
        Preferences.Delete(DigestKey(key));
        return true;
    }

    /// <summary>Writes all preferences to the disk.</summary>
    public static void ApplyChanges() => Preferences.Save();

    public static bool Hash(string raw, out string hash) => Utils.Md5Sum(raw + HashSalt, out hash);

    public static bool Hash(int raw, out string hash) => Hash(ToText(raw), out hash);

    static bool Matches(string key, string value, string extraSalt) =>
        Preferences.GetString(DigestKey(key)) is { Length: > 0 } kept
        && Hash(value + extraSalt, out string hash)
        && hash == kept;

    static void StoreDigest(string key, string value, string extraSalt)
    {
        if (Hash(value + extraSalt, out string hash))
        {
            Preferences.SetString(DigestKey(key), hash);
        }
    }

    static string DigestKey(string key) => string.Format(CultureInfo.InvariantCulture, PreferenceHashFormat, key);

    static string ToText(int value) => value.ToString(CultureInfo.InvariantCulture);
}
