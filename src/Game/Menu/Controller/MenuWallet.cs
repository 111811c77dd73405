namespace Strikora.Menu;

/// <summary>Coins and energy, as the menu's screens take and give them and the header counts them.</summary>
public sealed class MenuWallet(MainMenu menu)
{
    /// <summary>What the game that begins now has cost. It is given back if that fails to load.</summary>
    public int EnergyPaid { get; private set; }

    public int GetCoins() => Currency.Instance.Coins;

    public int GetCurrentEnergy() => Energy.Instance.EnergyCount;

    public bool IsEnergyCapped() => Energy.Instance.IsCapped;

    public bool IsRefilling(out int nextRefillSeconds, out int count) =>
        Energy.Instance.IsRefilling(out nextRefillSeconds, out count);

    /// <summary>Charges energy. When there is too little it says so and charges nothing.</summary>
    public bool UseEnergy(int num, bool checkOnly)
    {
        if (GetCurrentEnergy() < num)
        {
            return Refuse(noCoins: false);
        }
        if (!checkOnly)
        {
            RefillEnergy(-num);
            EnergyPaid = num;
        }
        return true;
    }

    public void GiveBackEnergy()
    {
        RefillEnergy(EnergyPaid);
        EnergyPaid = 0;
    }

    public bool UseCoins(int sum, bool checkOnly)
    {
        if (GetCoins() < sum)
        {
            return Refuse(noCoins: true);
        }
        if (!checkOnly)
        {
            GiveCoins(-sum, true);
        }
        return true;
    }

    bool Refuse(bool noCoins)
    {
        menu.notEnoughMoneyWindow.SetState(noCoins);
        menu.notEnoughMoneyWindow.Show();
        AudioManager.Click(); // of the button that is answered with it
        return false;
    }

    public void GiveCoins(int reward, bool animate)
    {
        Currency.Instance.UpdateByValue(reward);
        if (animate)
        {
            UpdateCurrency(reward);
        }
    }

    public void RefillEnergy(int num)
    {
        Energy.Instance.UpdateByValue(num);
        UpdateEnergyText(num);
    }

    /// <summary>Rolls the header's counter by a change that the store holds already.</summary>
    public void UpdateCurrency(int value)
    {
        if (value != 0)
        {
            menu.topLeftMenu.UpdateCurrency(value);
        }
    }

    public void UpdateEnergyText(int value)
    {
        if (value != 0)
        {
            menu.topLeftMenu.UpdateEnergy(value);
        }
    }
}
