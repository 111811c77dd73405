namespace Strikora.Menu;

/// <summary>The player's coins and energy. Screens spend and add them here, and the header shows each change.</summary>
public sealed class MenuWallet(MainMenu menu)
{
    public int GetCoins() => Currency.Instance.Coins;

    public int GetCurrentEnergy() => Energy.Instance.EnergyCount;

    public bool IsEnergyCapped() => Energy.Instance.IsCapped;

    public bool IsRefilling(out int nextRefillSeconds, out int count) =>
        Energy.Instance.IsRefilling(out nextRefillSeconds, out count);

    /// <summary>
    /// Charges energy for a match or level and returns true. With too little energy, only shows a message and returns false.
    /// </summary>
    public bool UseEnergy(int num, bool checkOnly)
    {
        if (GetCurrentEnergy() < num)
        {
            return RefusePayment(isAboutCoins: false);
        }
        if (!checkOnly)
        {
            Energy.Instance.Pay(num);
            UpdateEnergyText(-num);
        }
        return true;
    }

    /// <summary>Gives back the energy that the player has paid for a match or level that can't start.</summary>
    public void RefundEnergy() => UpdateEnergyText(Energy.Instance.ReturnPayment());

    public bool UseCoins(int sum, bool checkOnly)
    {
        if (GetCoins() < sum)
        {
            return RefusePayment(isAboutCoins: true);
        }
        if (!checkOnly)
        {
            GiveCoins(-sum, true);
        }
        return true;
    }

    bool RefusePayment(bool isAboutCoins)
    {
        menu.notEnoughMoneyWindow.SetState(isAboutCoins);
        menu.notEnoughMoneyWindow.Show();
        AudioManager.PlayClick(); // plays the click sound of the button that asked for the payment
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

    /// <summary>Animates the header's coin counter for a change that is already stored.</summary>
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
