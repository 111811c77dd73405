namespace Strikora.Progression;

/// <summary>
/// A number in the encrypted file. The first versions kept it among the checked preferences, under a hashed key name;
/// such a value is moved over when it is first read.
/// </summary>
static class HiddenCount
{
    /// <summary>False when there is no trustworthy number.</summary>
    public static bool Load(string key, out int value)
    {
        var store = SecureData.Instance;
        value = store.GetInt(key, 0);
        return (store.LoadSuccessful && store.HasKey(key)) || MoveOver(key, out value);
    }

    static bool MoveOver(string key, out int value)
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
        // As one, so that the old number goes only when the wallet has it.
        using var together = SafeFile.Together();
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
