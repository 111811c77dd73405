namespace Strikora.Progression;

/// <summary>
/// Loads and saves numbers in the encrypted file. Numbers that the game's first versions stored in the preferences are moved
/// to this file when they are first read.
/// </summary>
static class EncryptedNumbers
{
    /// <summary>Returns false if no valid number is stored.</summary>
    public static bool Load(string key, out int value)
    {
        var store = SecureData.Instance;
        value = store.GetInt(key, 0);
        return (store.LoadSuccessful && store.HasKey(key)) || MoveFromPreferences(key, out value);
    }

    static bool MoveFromPreferences(string key, out int value)
    {
        value = 0;
        if (
            !Utils.EnergyHash(key, out string oldKey)
            || !GameData.HasKey(oldKey)
            || !GameData.GetInt(oldKey, out value)
        )
        {
            return false;
        }
        // Both files change together, so the old number is removed only if the new one is saved.
        using var together = SafeFile.BeginTransaction();
        if (Save(key, value) && GameData.RemoveKey(oldKey))
        {
            GameData.ApplyChanges();
        }
        return true;
    }

    public static bool Save(string key, int value)
    {
        SecureData.Instance.SetInt(key, value);
        return SecureData.Instance.Save();
    }
}
