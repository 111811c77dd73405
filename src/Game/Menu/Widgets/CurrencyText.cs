using Engine.Interface;

namespace Strikora.Menu;

/// <summary>The coins in a header.</summary>
public sealed class CurrencyText : BalanceText
{
    public required Element coin;

    protected override int Balance => Currency.Instance.Coins;
    protected override float ClickMargin => 150;

    protected override string TextOf(int value) => FormatNumber(value);

    public void UpdateCurrency() => ShowBalance();

    public void UpdateCurrencyAnim(int value) => ShowChange(value);
}
