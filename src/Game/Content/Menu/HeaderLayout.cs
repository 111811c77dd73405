using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The header of all menu screens except the home screen.</summary>
static class HeaderLayout
{
    const float RowHeight = 76;
    const int ShopEnergyTabIndex = 0;
    const int ShopKitsTabIndex = 2;

    static readonly Place button = Place.TopLeft(0, 0, 96, RowHeight);

    public static TopLeftMenu Build(MainMenu menu)
    {
        var owner = new SceneObject("Header");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Header) { HeightWeightOverride = 0, IsEdgeBar = true };
        var header = canvas.Add(new Element(Place.TopRow(-TopLeftMenu.Height, 0, 0, TopLeftMenu.Height)));
        var shade = header.Add(
            new Shape(
                Place.TopRow(-TopLeftMenu.Height, 0, 0, 2.5f * TopLeftMenu.Height).WithPivot(.5f, .4f),
                Fill.DownwardGradient(
                    Colours.Night.ScaleAlpha(.75f),
                    Colours.Night.ScaleAlpha(.6f),
                    Colours.Night.ScaleAlpha(0),
                    .4f
                )
            )
        );

        var left = header.Add(
            new StackLayout(Place.TopLeft(Spacing.ScreenMargin, 14, 1200, RowHeight), Spacing.ButtonGap)
        );
        var back = left.AddIconButton(button, "back", iconSize: 44, () => menu.BackClicked(button: true), Colour.White)
            .Hidden();
        var home = left.AddIconButton(
                button,
                "home",
                iconSize: 42,
                left.MakeWindowAction((TopLeftMenu top) => top.HomeButton())
            )
            .Hidden();
        back.Add(ShortcutBadge.Back);
        var homeHint = home.Add(ShortcutBadge.Back).Hidden();
        var mark = home.Add(new AttentionBadge(Place.TopRight(-14, -6, 42, 42), "!")).Hidden();
        left.Add(new Element(Place.TopLeft(0, 0, 2, RowHeight))); // Keeps the title clear of the badge on the home button.
        var title = left.AddLabel(Place.TopLeft(0, 0, 900, RowHeight), TextStyle.Title);

        var right = header.Add(new StackLayout(Place.TopRight(Spacing.ScreenMargin, 20, 900, 64), gap: 0, align: 1));
        var energy = BalanceLayout.AddEnergy(owner, right);
        var coins = BalanceLayout.AddCoins(owner, right);
        right.AddIconButton(
            Place.TopLeft(0, 0, 76, 64),
            "plus",
            iconSize: 34,
            OpenShop(ShopEnergyTabIndex),
            Colours.Shop
        );
        energy.clickAreaTr.PointerEvents.Clicked += OpenShop(ShopEnergyTabIndex);
        coins.clickAreaTr.PointerEvents.Clicked += OpenShop(ShopKitsTabIndex);

        return owner.Add(
            new TopLeftMenu
            {
                mainMenu = menu,
                mainCanvas = canvas,
                mainTr = header,
                shade = shade,
                homeButton = home,
                backButton = back,
                backKeySymbol = homeHint,
                headerText = title,
                pointIndicator = mark,
                energyText = energy,
                currencyText = coins,
            }
        );

        Action OpenShop(int tab) => header.MakeWindowAction((TopLeftMenu top) => top.ShopButton(tab));
    }
}
