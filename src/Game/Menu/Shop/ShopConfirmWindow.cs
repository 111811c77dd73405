using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// The popup that asks the player to confirm a purchase. The item is bought once the popup has closed.
/// </summary>
public sealed class ShopConfirmWindow : Component
{
    const float KitSize = 600;
    const float EnergySize = 500;

    public required Label title;
    public required Label type;
    public required Label price;
    public required Image logo;
    public required Image bgTypeImage;
    public Sprite kitBgSprite = "Shop/kit";
    public Sprite energyBgSprite = "Shop/energy";
    public required StateMachine animator;
    public required Canvas canvas;
    IShop? shop;
    IShopRow? product;
    CosmeticDefinition? def;
    bool purchaseProduct;

    public bool IsAnimating { get; private set; }
    public bool IsUp { get; private set; }

    public void SetupConfirm(IShop parent, IShopRow product, CosmeticDefinition def)
    {
        shop = parent;
        this.product = product;
        this.def = def;
        purchaseProduct = false;
        bool isKit = def.Type == CosmeticProductType.Kit;
        if (isKit)
        {
            Fill(def.Name.ToUpperInvariant(), Colour.White, kitBgSprite, KitSize);
        }
        else if (def.Type == CosmeticProductType.Energy)
        {
            Fill($"{def.Amount} {Loc.Get("label_energy", "ENERGY")}", Colours.Career, energyBgSprite, EnergySize);
        }
        type.Text = isKit ? Loc.Get("alternative_kit") : "";
        price.Text = product.Price.ToString("n0", CultureInfo.InvariantCulture);
        price.Place = price.Place with { Size = price.Place.Size with { X = price.Paragraph.Wanted.X } };
        logo.Shown = def.ShopSprite != "";
        logo.Sprite = def.ShopSprite;
        canvas.Shown = true;
        Play("show");
        IsUp = true;
    }

    void Fill(string name, Colour colour, Sprite ground, float size)
    {
        title.Text = name;
        title.Colour = colour;
        bgTypeImage.Sprite = ground;
        logo.Place = logo.Place with { Size = new(size) };
    }

    public void ButtonClicked(bool purchase)
    {
        if (IsAnimating)
        {
            return;
        }
        purchaseProduct = purchase;
        Play("hide");
        AudioManager.Click();
    }

    void Play(string way)
    {
        animator.Set(way);
        IsAnimating = true;
    }

    public void ShowEvent() => IsAnimating = false;

    public void HideEvent()
    {
        IsAnimating = false;
        IsUp = false;
        canvas.Shown = false;
        if (purchaseProduct && shop.Alive() is { } seller && product.Alive() is { } row && def != null)
        {
            seller.BuyCosmeticProduct(row, def, checkOnly: false);
        }
    }
}
