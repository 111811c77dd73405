using Engine.Interface;

namespace Strikora.Menu;

/// <summary>
/// The shop: one long shelf with energy, kits to buy and kits to earn in quests. The tabs above scroll along it.
/// </summary>
public sealed class ShopUI : MenuWindow, IShop
{
    public const int EnergyTabNumber = 0;
    public const int KitsTabNumber = 2;

    const float ShelfMargin = 80;
    const float ItemGap = 20;
    const float ScrollSeconds = .25f;
    const float HighlightSpeed = 2;

    /// <summary>
    /// Position on the visible shelf, as a fraction of its width. Once the first kit lies to the left of this position, the
    /// kits' tab is highlighted.
    /// </summary>
    const float KitsTabThreshold = 1 / 3f;

    public required ShopConfirmWindow confirmWindow;
    public required ShopTab[] tabs;
    public required Element tabHighlight;
    public required ScrollView shelf;

    public required Func<CosmeticProduct> addProduct;

    CosmeticProduct[] energyProducts = [];
    CosmeticProduct[] cosmeticProducts = [];
    CosmeticProduct[] exclusiveProducts = [];
    Coroutine? moveHighlight;
    int lastActiveTab;
    bool isInited;

    /// <param name="inShop">Whether the shop was already open.</param>
    public void OpenShop(int tab, bool inShop)
    {
        InitProducts();
        tab = tab == KitsTabNumber ? KitsTabNumber : EnergyTabNumber;
        if (inShop)
        {
            TabClicked(tab);
            return;
        }
        shelf.Stop();
        shelf.Offset = ScrollOffsetOf(tab);
        SetTab(tab, instantFocus: true);
        mainCanvas.MainButton = FirstProductOf(tab)?.root;
        Stage.Main.Focus.Set(mainCanvas.MainButton);
    }

    public void TabClicked(int num)
    {
        if (num == lastActiveTab)
        {
            return;
        }
        SetTab(num, instantFocus: false);
        shelf.ScrollTo(ScrollOffsetOf(num), ScrollSeconds);
        AudioManager.PlayClick();
    }

    public override void BackClicked()
    {
        if (IsHidden || Menu.BlockButtons)
        {
            return;
        }
        if (confirmWindow.IsUp)
        {
            confirmWindow.ButtonClicked(purchase: false);
        }
        else
        {
            Menu.ShopBackClicked();
        }
    }

    public void BuyCosmeticProduct(IShopItem product, CosmeticDefinition def, bool checkOnly)
    {
        bool isForSale =
            def.Type == CosmeticProductType.Energy
            || (def.Type == CosmeticProductType.Kit && !CosmeticsProgress.Instance.IsPurchased(def.ID));
        if (!isForSale || product is not CosmeticProduct item || confirmWindow.IsUp)
        {
            return;
        }
        using var together = SafeFile.BeginTransaction();
        if (!Menu.Wallet.UseCoins(item.Price, checkOnly))
        {
            return;
        }
        if (checkOnly)
        {
            confirmWindow.SetupConfirm(this, item, def);
            AudioManager.PlayClick();
            return;
        }

        if (def.Type == CosmeticProductType.Energy)
        {
            Menu.Wallet.RefillEnergy(def.Amount);
        }
        else
        {
            CosmeticsProgress.Instance.SetCosmetic(def);
            item.SetState(purchased: true);
            SetKitForGameMode(def);
        }
        item.PlayPurchasedAnimation();
        AudioManager.Instance?.PlayRandomSoundOfType(SoundType.AchievementClaim, oneShot: true);
    }

    protected override void OnWake()
    {
        base.OnWake();
        shelf.Scrolled += HighlightCurrentTab;
    }

    /// <summary>Makes a bought kit the kit of the mode from which the player came to the shop.</summary>
    void SetKitForGameMode(CosmeticDefinition def)
    {
        if (Menu.PreviousSelectedContext is { menuContext: MenuContext.GameMode } from)
        {
            Menu.ChooseKitWindowSetKit(from.gameModeType, KitType.Alternative, def.ID);
            Menu.PreviousSelectedContext.hasNewKit = true;
        }
    }

    void InitProducts()
    {
        if (!isInited)
        {
            float x = ShelfMargin;
            var shop = Database.Shop;
            energyProducts = [.. shop.Energy.Select(pack => Add(pack, pack.Price))];
            cosmeticProducts =
            [
                .. shop.Cosmetics.Select(
                    (kit, i) => Add(kit, Core.cosmeticKitBasePrice + i * Core.cosmeticKitPriceStep)
                ),
            ];
            exclusiveProducts = [.. shop.Exclusives.Select(kit => Add(kit, kit.Price))];
            shelf.Content.Place = shelf.Content.Place with { Size = new(x - ItemGap + ShelfMargin, 0) };
            isInited = true;

            CosmeticProduct Add(CosmeticDefinition def, int price)
            {
                var item = addProduct();
                item.Init(this, def, price);
                item.root.Position = item.root.Position with { X = x };
                x += item.root.Place.Size.X + ItemGap;
                return item;
            }
        }
        foreach (var item in energyProducts.Concat(cosmeticProducts).Concat(exclusiveProducts))
        {
            item.UpdateTexts();
            item.SetState(CosmeticsProgress.Instance.IsPurchased(item.Def.ID));
        }
    }

    CosmeticProduct? FirstProductOf(int tab) =>
        (tab == KitsTabNumber ? cosmeticProducts : energyProducts).FirstOrDefault();

    Vector2 ScrollOffsetOf(int tab) =>
        FirstProductOf(tab) is { } first ? new(first.root.Rect.X - ShelfMargin, 0) : shelf.Offset;

    void SetTab(int num, bool instantFocus)
    {
        lastActiveTab = num;
        moveHighlight?.Stop();
        foreach (var tab in tabs)
        {
            tab.SetTabText(active: tab.Number == num);
        }
        float x = tabs.First(tab => tab.Number == num).Button.Position.X;
        if (instantFocus)
        {
            SetHighlightPos(x);
        }
        else
        {
            moveHighlight = Run(UpdateHighlight(x));
        }
    }

    void HighlightCurrentTab()
    {
        if (IsHidden || FirstProductOf(KitsTabNumber) is not { } firstKit)
        {
            return;
        }
        int under =
            firstKit.root.Rect.X - shelf.Goal.X <= shelf.Size.X * KitsTabThreshold ? KitsTabNumber : EnergyTabNumber;
        if (under != lastActiveTab)
        {
            SetTab(under, instantFocus: false);
        }
    }

    IEnumerator<Wait> UpdateHighlight(float highlightPosX)
    {
        for (float t = 0; t < 1; t += HighlightSpeed * Time.Delta)
        {
            SetHighlightPos(Maths.Lerp(tabHighlight.Position.X, highlightPosX, t));
            yield return Wait.NextFrame;
        }
        SetHighlightPos(highlightPosX);
    }

    void SetHighlightPos(float x) => tabHighlight.Position = tabHighlight.Position with { X = x };
}
