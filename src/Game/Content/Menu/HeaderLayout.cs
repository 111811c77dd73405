using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The header of all menu screens except the home screen.</summary>
static class HeaderLayout
{
    const float RowHeight = 76;
    const int EnergyTab = 0;
    const int CoinsTab = 2;

    static readonly Place button = Place.TopLeft(0, 0, 96, RowHeight);

    public static TopLeftMenu Build(MainMenu menu)
    {
        var owner = new SceneObject("Header");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Header) { MatchValue = 0, IsBar = true };
        var header = canvas.Add(new Element(Place.TopRow(-TopLeftMenu.Height, 0, 0, TopLeftMenu.Height)));
        header.Add(
            new Shape(
                Place.TopRow(-TopLeftMenu.Height, 0, 0, 2.5f * TopLeftMenu.Height),
                Fill.Down(Colours.Night.Fade(.75f), Colours.Night.Fade(.6f), Colours.Night.Fade(0), .4f)
            )
        );

        var left = header.Add(new Flow(Place.TopLeft(Spacing.Edge, 14, 1200, RowHeight), Spacing.ButtonGap));
        var back = left.AddIconButton(button, "back", iconSize: 44, () => menu.BackClicked(button: true), Colour.White)
            .Hidden();
        var home = left.AddIconButton(
                button,
                "home",
                iconSize: 42,
                left.ToWindow((TopLeftMenu top) => top.HomeButton())
            )
            .Hidden();
        back.Add(ActionHint.Back);
        var homeHint = home.Add(ActionHint.Back).Hidden();
        var mark = home.Add(new Mark(Place.TopRight(-14, -6, 42, 42), "!")).Hidden();
        left.Add(new Element(Place.TopLeft(0, 0, 2, RowHeight))); // Keeps the title clear of the badge on the home button.
        var title = left.AddLabel(Place.TopLeft(0, 0, 900, RowHeight), TextStyle.Title);

        var right = header.Add(new Flow(Place.TopRight(Spacing.Edge, 20, 900, 64), gap: 0, align: 1));
        var energy = BalanceLayout.AddEnergy(owner, right);
        var coins = BalanceLayout.AddCoins(owner, right);
        right.AddIconButton(Place.TopLeft(0, 0, 76, 64), "plus", iconSize: 34, OpenShop(EnergyTab), Colours.Shop);
        energy.clickAreaTr.Touch.Clicked += OpenShop(EnergyTab);
        coins.clickAreaTr.Touch.Clicked += OpenShop(CoinsTab);

        return owner.Add(
            new TopLeftMenu
            {
                mainMenu = menu,
                mainCanvas = canvas,
                mainTr = header,
                homeButton = home,
                backButton = back,
                homeHint = homeHint,
                headerText = title,
                pointIndicator = mark,
                energyText = energy,
                currencyText = coins,
            }
        );

        Action OpenShop(int tab) => header.ToWindow((TopLeftMenu top) => top.ShopButton(tab));
    }
}
