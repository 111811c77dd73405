namespace Strikora.Progression;

/// <summary>
/// The player's energy, which is spent on levels and matches. It grows by one point every five minutes up to a cap,
/// even while the game is closed.
/// </summary>
public sealed class Energy
{
    public const string EnergyKey = "energyKey";
    public const string TimerKey = "energyTimer";
    const int MaxEnergy = 999999;
    static readonly CachedInstance<Energy> instance = new(energy =>
    {
        if (!energy.Load())
        {
            energy.Create();
        }
    });

    DateTime lastRefillTime;
    int nextRefillSeconds;

    /// <summary>The energy in the save file, which still contains <see cref="unconfirmedPayment"/>.</summary>
    int savedCount;

    /// <summary>
    /// Energy paid for a match or level that hasn't begun yet. The player gets it back if the game is closed before.
    /// </summary>
    int unconfirmedPayment;

    public static Energy Instance => instance.Value;

    static int Cycle => Core.EnergyRefillCycle;

    public int EnergyCount => savedCount - unconfirmedPayment;

    /// <summary>Number of points up to which energy grows by itself. Energy packs can raise it further.</summary>
    public int EnergyCap => 30;
    public bool IsCapped => savedCount >= EnergyCap;
    public int TimeUntilFull =>
        IsCapped
            ? 0
            : Math.Max(0, (int)Math.Ceiling(Cycle * (EnergyCap - savedCount) - TimeSinceLastRefill().TotalSeconds));

    /// <summary>Adds energy, or removes it if <paramref name="sum"/> is negative, and saves.</summary>
    public void UpdateByValue(int sum)
    {
        if (sum < 0 && IsCapped)
        {
            ResetTimer();
        }
        savedCount = (int)Math.Min((long)savedCount + sum, MaxEnergy);
        RefillFromTimer(out _, save: false);
        Save();
    }

    /// <summary>
    /// Takes energy for a match or level that is about to start. It can still be returned until
    /// <see cref="ConfirmPayment"/> is called.
    /// </summary>
    public void Pay(int sum) => unconfirmedPayment += sum;

    /// <summary>Spends the paid energy for good. Call this when the match or level has begun.</summary>
    public void ConfirmPayment()
    {
        int sum = ReturnPayment();
        if (sum != 0)
        {
            UpdateByValue(-sum);
        }
    }

    /// <summary>Gives back the energy paid for a match or level that hasn't begun, and returns its amount.</summary>
    public int ReturnPayment()
    {
        int sum = unconfirmedPayment;
        unconfirmedPayment = 0;
        return sum;
    }

    /// <summary>
    /// Adds the energy that is due; call this every frame. Returns whether there was any, and outputs its amount and the
    /// seconds until the next point.
    /// </summary>
    public bool IsRefilling(out int nextRefillSeconds, out int count)
    {
        count = 0;
        UpdateNextRefillSeconds();
        bool refilled = this.nextRefillSeconds <= 0 && RefillFromTimer(out count, save: true);
        if (IsCapped)
        {
            ResetTimer();
        }
        nextRefillSeconds = this.nextRefillSeconds;
        return refilled;
    }

    /// <summary>
    /// Adds the points that are due since the last refill. The rest of the time counts towards the next point.
    /// </summary>
    public bool RefillFromTimer(out int count, bool save)
    {
        count = 0;
        if (IsCapped)
        {
            ResetTimer();
        }
        else
        {
            count = Math.Min(
                (int)Math.Min(TimeSinceLastRefill().TotalSeconds, EnergyCap * Cycle) / Cycle,
                EnergyCap - savedCount
            );
            savedCount += count;
            if (IsCapped)
            {
                ResetTimer();
            }
            else
            {
                lastRefillTime += TimeSpan.FromSeconds(count * Cycle);
                UpdateNextRefillSeconds();
                if (count == 0)
                {
                    return false;
                }
            }
        }
        if (save)
        {
            Save();
        }
        return count > 0;
    }

    /// <summary>
    /// Returns the time since the last refill. If the clock was set back, the timer starts again. Without this, energy
    /// wouldn't grow for hours.
    /// </summary>
    TimeSpan TimeSinceLastRefill()
    {
        var now = Clock.UtcNow;
        if (lastRefillTime > now)
        {
            lastRefillTime = now;
        }
        return now - lastRefillTime;
    }

    void UpdateNextRefillSeconds() => nextRefillSeconds = (int)Math.Ceiling(Cycle - TimeSinceLastRefill().TotalSeconds);

    public void ResetTimer()
    {
        lastRefillTime = Clock.UtcNow;
        nextRefillSeconds = 0;
    }

    public DateTime NewCycleTimeout => Clock.UtcNow;

    public void Create()
    {
        savedCount = EnergyCap;
        ResetTimer();
        Save();
    }

    /// <summary>
    /// Saves the energy and the time of the last refill together. If a crash separated them, the same points could be added
    /// again.
    /// </summary>
    public bool Save()
    {
        var together = SafeFile.BeginTransaction();
        bool isStored;
        using (together)
        {
            GameData.SetString(TimerKey, FileTime.ToText(lastRefillTime));
            GameData.ApplyChanges();
            isStored = EncryptedNumbers.Save(EnergyKey, savedCount);
        }
        return isStored && together.Succeeded;
    }

    bool Load()
    {
        ResetTimer();
        if (!EncryptedNumbers.Load(EnergyKey, out int energy))
        {
            return false;
        }
        savedCount = energy;
        if (GameData.GetString(TimerKey, out string text))
        {
            UpdateCycleTimer(text);
        }
        RefillFromTimer(out _, save: true);
        return true;
    }

    /// <summary>Sets the time of the last refill from its saved text. Returns false if the text is invalid.</summary>
    public bool UpdateCycleTimer(string text)
    {
        if (!FileTime.TryParse(text, out var time))
        {
            return false;
        }
        lastRefillTime = time;
        return true;
    }
}
