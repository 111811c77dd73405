using System.Globalization;
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Progression;

/// <summary>Asks before anything is bought. The purchase follows when the popup has gone.</summary>
public sealed partial class ShopConfirmWindow : Component
{
    const float KitSize = 600;
    const float EnergySize = 500;

    public Label title = null!;
    public Label type = null!;
    public Label price = null!;
    public Image logo = null!;
    public Image bgTypeImage = null!;
    public Sprite kitBgSprite = "Shop/kit";
    public Sprite energyBgSprite = "Shop/energy";
    public StateMachine? animator;
    public Canvas? canvas;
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
        if (canvas != null)
        {
            canvas.Shown = true;
        }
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
    }

    void Play(string way)
    {
        if (animator == null)
        {
            return;
        }
        animator.Set(way);
        IsAnimating = true;
    }

    public void ShowEvent() => IsAnimating = false;

    public void HideEvent()
    {
        IsAnimating = IsUp = false;
        if (canvas != null)
        {
            canvas.Shown = false;
        }
        if (purchaseProduct && shop.Alive() is { } seller && product.Alive() is { } row && def != null)
        {
            seller.BuyCosmeticProduct(row, def, false);
        }
    }
}
