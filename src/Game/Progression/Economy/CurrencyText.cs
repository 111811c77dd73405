using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Progression;

/// <summary>The coins in a header.</summary>
public sealed class CurrencyText : BalanceText
{
    protected override int Balance => Currency.Instance.Coins;
    protected override float ClickMargin => 150;

    protected override string TextOf(int value) => Number(value);

    /// <summary>Hangs it in a header; a tap on <see cref="BalanceText.clickAreaTr"/> is the header's to answer.</summary>
    public static CurrencyText Build(SceneObject owner, Element parent) =>
        owner.Add<CurrencyText>(c => Build(c, owner, parent, "colour-coin", Colour.White));

    public void UpdateCurrency() => ShowBalance();

    public void UpdateCurrencyAnim(int value) => ShowChange(value);
}
