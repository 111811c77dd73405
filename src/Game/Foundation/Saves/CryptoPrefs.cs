namespace Strikora.Foundation;

public static class CryptoPrefs
{
    public static bool IsDirty => throw new NotImplementedException();
    public static DataEncryptorResponse Load() => throw new NotImplementedException();
    public static bool Save() => throw new NotImplementedException();
    public static bool HasKey(string key) => throw new NotImplementedException();
    public static int GetInt(string key, int defaultValue) => throw new NotImplementedException();
    public static void SetInt(string key, int value) => throw new NotImplementedException();
}
