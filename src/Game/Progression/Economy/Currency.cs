namespace Strikora.Progression;

/// <summary>The player's coins. Callers check the balance before they spend.</summary>
public sealed class Currency
{
    public const string CurrencyKey = "currencyKey";
    static readonly CachedInstance<Currency> instance = new(coins =>
    {
        if (!coins.Load())
        {
            coins.Create();
        }
    });

    public static Currency Instance => instance.Value;

    public int Coins { get; private set; }
    public DataEncryptorResponse LoadResponse { get; private set; }

    /// <summary>Whether the player still has to be told that the saved coins were lost and replaced by a gift.</summary>
    public bool SavedCoinsWereLost { get; set; }

    /// <summary>Adds coins, or removes them if <paramref name="sum"/> is negative, and saves.</summary>
    public void UpdateByValue(int sum)
    {
        Coins = (int)Math.Clamp((long)Coins + sum, int.MinValue, int.MaxValue);
        Save();
    }

    public bool Save() => EncryptedNumbers.Save(CurrencyKey, Coins);

    public void Create()
    {
        SavedCoinsWereLost = !SecureData.Instance.LoadSuccessful;
        Coins = SavedCoinsWereLost ? Core.DecryptionErrorApologyAmount : 0;
        Save();
    }

    public bool Load()
    {
        LoadResponse = SecureData.Instance.LoadResponse;
        if (!SecureData.Instance.LoadSuccessful || !EncryptedNumbers.Load(CurrencyKey, out int coins))
        {
            return false;
        }
        Coins = coins;
        return true;
    }
}
