using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The shop: two tabs above a shelf that scrolls sideways.</summary>
static class ShopLayout
{
    const float TabOffset = 200;
    const float ItemWidth = 420;
    const float ItemHeight = 740;
    const float ButtonBottom = 32;
    const float ButtonHeight = 96;

    public static ShopUI Build(MainMenu menu)
    {
        var owner = new SceneObject("Shop");
        var canvas = new ScreenCanvas(owner);
        var tabs = canvas.Add(new Element(Place.TopRow(118, 0, 0, 96)));
        var shelf = canvas.Add(new ScrollView(Place.Fill(top: 214, bottom: Spacing.Bottom), new(1, 0)));
        return owner.Add(
            new ShopUI
            {
                mainMenu = menu,
                mainCanvas = canvas,
                confirmWindow = ShopConfirmWindowLayout.Template.Create<ShopConfirmWindow>(),
                tabs =
                [
                    AddTab(tabs, ShopUI.EnergyTab, -TabOffset, "shop_energy"),
                    AddTab(tabs, ShopUI.KitsTab, TabOffset, "shop_kits"),
                ],
                highlight = tabs.Add(new Shape(Place.Bottom(0, 8, 130, 10), Colours.Career, radius: 3, Brush.Lean)),
                shelf = shelf,
                addProduct = () => AddProduct(owner, shelf.Content),
                arrival = () =>
                {
                    tabs.Arrive(0, -200);
                    shelf.Arrive(160, 0);
                },
            }
        );
    }

    static ShopTab AddTab(Element row, int number, float x, string key)
    {
        var tab = row.Add(new PressArea(Place.Top(x, 0, 360, 76)));
        tab.Clicked += tab.ToWindow<ShopUI>(shop => shop.TabClicked(number));
        return new(number, tab, tab.AddText(Place.Fill(), key, TextStyle.LargeRow, TextAlign.Centre));
    }

    static CosmeticProduct AddProduct(SceneObject owner, Element shelf)
    {
        var item = shelf.Add(new PressArea(Place.Left(0, 0, ItemWidth, ItemHeight)) { Lean = 0, Radius = 14 });
        item.Add(new Shape(Place.Fill(), Colours.Royal, radius: 14));
        var background = item.Add(new LoadedImage(Place.Fill()) { Kind = ImageKind.Cover, Radius = 14 });
        item.Add(
            new Shape(
                Place.BottomRow(0, 0, 0, 380),
                Fill.Down(Colours.Ink.Fade(0), Colours.Ink, Colours.Ink),
                radius: 14
            )
        );
        var owned = item.Add(new Element(Place.BottomRow(ButtonBottom, 0, 0, ButtonHeight)));
        owned.AddText(
            Place.Fill(left: 156, right: 20),
            "shop_owned",
            TextStyle.CardTitle.Sized(40),
            colour: Colours.Claim
        );
        owned.AddText(Place.BottomRow(172, 20, 20, 32), "shop_wear", TextStyle.Note, TextAlign.Centre, Colours.Faint);
        var flair = item.Add(new Shape(Place.TopLeft(18, -14, 150, 52), Colours.Alert, radius: 8, Brush.Lean));
        flair.AddText(Place.Fill(left: 12, right: 12), "label_new", TextStyle.SmallRow.InCapitals, TextAlign.Centre);

        return owner.Add(
            new CosmeticProduct
            {
                root = item,
                background = background,
                logo = item.Add(new LoadedImage(Place.Middle(0, -90, 400, 400))),
                description = item.AddLabel(
                    Place.BottomRow(204, 20, 20, 32),
                    TextStyle.Note,
                    TextAlign.Centre,
                    Colours.Faint
                ),
                title = item.AddLabel(Place.BottomRow(146, 20, 20, 56), TextStyle.CardTitle, TextAlign.Centre),
                buyButton = item.Add(
                    new Button(Place.Bottom(0, ButtonBottom, 340, ButtonHeight), "", Colours.Shop, type: 56)
                    {
                        Role = Role.Number,
                        Icon = "colour-coin",
                        IconSize = 52,
                        IconColour = Colour.White,
                        IconLast = true,
                        TakesFocus = false,
                    }
                ),
                earnedIn = item.AddLabel(
                    Place.BottomRow(ButtonBottom, 30, 30, ButtonHeight),
                    TextStyle.SmallRow,
                    TextAlign.Centre,
                    Colours.Reward,
                    lines: 2
                ),
                purchased = owned,
                checkMark = owned.Add(new DoneBadge(Place.Left(84, 0, 56, 56))),
                newFlair = flair,
            }
        );
    }
}
