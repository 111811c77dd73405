namespace Strikora.Progression;

/// <summary>The player's coins. Callers check the balance before they spend.</summary>
public sealed class Currency
{
    public const string CurrencyKey = "currencyKey";
    static readonly Remembered<Currency> remembered = new(coins =>
    {
        if (!coins.Load())
        {
            coins.Create();
        }
    });

    public static Currency Instance => remembered.Value;

    public int Coins { get; private set; }
    public DataEncryptorResponse LoadResponse { get; private set; }

    /// <summary>The old coins can't be read, and the player has yet to be told that a gift has taken their place.</summary>
    public bool WereLost { get; set; }

    /// <summary>Adds coins, or takes them when negative, and saves.</summary>
    public void UpdateByValue(int sum)
    {
        Coins = (int)Math.Clamp((long)Coins + sum, int.MinValue, int.MaxValue);
        Save();
    }

    public bool Save() => HiddenCount.Save(CurrencyKey, Coins);

    public void Create()
    {
        WereLost = !SecureData.Instance.LoadSuccessful;
        Coins = WereLost ? Core.DecryptionErrorApologyAmount : 0;
        Save();
    }

    public bool Load()
    {
        LoadResponse = SecureData.Instance.LoadResponse;
        if (!SecureData.Instance.LoadSuccessful || !HiddenCount.Load(CurrencyKey, out int coins))
        {
            return false;
        }
        Coins = coins;
        return true;
    }
}
