using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The header of all screens but the first.</summary>
static class HeaderLayout
{
    public static TopLeftMenu Build(MainMenu menu)
    {
        var owner = new SceneObject("Header");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Header) { MatchValue = 0 };
        var header = canvas.Add(new Element(Place.TopRow(-TopLeftMenu.Height, 0, 0, TopLeftMenu.Height)));
        header.Add(
            new Shape(
                Place.TopRow(-TopLeftMenu.Height, 0, 0, 2.5f * TopLeftMenu.Height),
                Fill.Down(Colours.Night.Fade(.75f), Colours.Night.Fade(.6f), Colours.Night.Fade(0), .4f)
            )
        );

        var left = header.Add(new Flow(Place.TopLeft(56, 14, 1200, 76), 20));
        var back = left.Add(Button.OfIcon(Place.TopLeft(0, 0, 96, 76), "back", 44, Colour.White));
        var home = left.Add(Button.OfIcon(Place.TopLeft(0, 0, 96, 76), "home", 42));
        back.Shown = false;
        home.Shown = false;
        back.Add(ActionHint.Back);
        var mark = home.Add(new Mark(Place.TopRight(-8, -14, 46, 46), "!") { Shown = false });
        var title = left.Add(new Label(Place.TopLeft(0, 0, 900, 76), Role.Display, 56, ""));

        var right = header.Add(new Flow(Place.TopRight(56, 20, 900, 64), 0, align: 1));
        var energy = BalanceLayout.AddEnergy(owner, right);
        var coins = BalanceLayout.AddCoins(owner, right);
        var shop = right.Add(Button.OfIcon(Place.TopLeft(0, 0, 76, 64), "plus", 34, Colours.Shop));
        shop.Shown = menu.shopWindow != null;

        var window = owner.Add(
            new TopLeftMenu
            {
                mainMenu = menu,
                mainCanvas = canvas,
                mainTr = header,
                homeButton = home,
                backButton = back,
                headerText = title,
                pointIndicator = mark,
                energyText = energy,
                currencyText = coins,
            }
        );
        back.Clicked += () => menu.BackClicked(true);
        home.Clicked += window.HomeButton;
        shop.Clicked += () => window.ShopButton(0);
        energy.clickAreaTr.Touch.Clicked += () => window.ShopButton(0);
        coins.clickAreaTr.Touch.Clicked += () => window.ShopButton(2);
        return window;
    }
}
