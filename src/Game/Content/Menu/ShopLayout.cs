using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The shop: two tabs above a shelf that scrolls sideways.</summary>
static class ShopLayout
{
    const float TabOffsetFromCentre = 200;
    const float ItemWidth = 420;
    const float ItemHeight = 740;
    const float ButtonBottomMargin = 32;
    const float ButtonHeight = 96;

    public static ShopUI Build(MainMenu menu)
    {
        var owner = new SceneObject("Shop");
        var canvas = new ScreenCanvas(owner);
        var tabs = canvas.Add(new Element(Place.TopRow(118, 0, 0, 96)));
        var shelf = canvas.Add(new ScrollView(Place.Fill(top: 214, bottom: Spacing.BottomMargin), new(1, 0)));
        return owner.Add(
            new ShopUI
            {
                mainMenu = menu,
                mainCanvas = canvas,
                confirmWindow = ShopConfirmWindowLayout.Template.Create<ShopConfirmWindow>(),
                tabs =
                [
                    AddTab(tabs, ShopUI.EnergyTabNumber, -TabOffsetFromCentre, "shop_energy"),
                    AddTab(tabs, ShopUI.KitsTabNumber, TabOffsetFromCentre, "shop_kits"),
                ],
                tabHighlight = tabs.Add(
                    new Shape(Place.Bottom(0, 8, 130, 10), Colours.Career, radius: 3, Brush.DefaultSlant)
                ),
                shelf = shelf,
                addProduct = () => AddProduct(owner, shelf.Content),
                entryAnimation = () =>
                {
                    tabs.SlideIn(0, -200);
                    shelf.SlideIn(160, 0);
                },
            }
        );
    }

    static ShopTab AddTab(Element row, int number, float x, string key)
    {
        var tab = row.Add(new PressArea(Place.Top(x, 0, 360, 76)));
        tab.Clicked += tab.MakeWindowAction<ShopUI>(shop => shop.TabClicked(number));
        return new(number, tab, tab.AddText(Place.Fill(), key, TextStyle.LargeRow, TextAlign.Centre));
    }

    static CosmeticProduct AddProduct(SceneObject owner, Element shelf)
    {
        var item = shelf.Add(new PressArea(Place.Left(0, 0, ItemWidth, ItemHeight)) { Slant = 0, Radius = 14 });
        item.Add(new Shape(Place.Fill(), Colours.RoyalBlue, radius: 14));
        var background = item.Add(new LazyImage(Place.Fill()) { Kind = ImageKind.Cropped, Radius = 14 });
        item.Add(
            new Shape(
                Place.BottomRow(0, 0, 0, 380),
                Fill.DownwardGradient(Colours.DarkBlue.ScaleAlpha(0), Colours.DarkBlue, Colours.DarkBlue),
                radius: 14
            )
        );
        var owned = item.Add(new Element(Place.BottomRow(ButtonBottomMargin, 0, 0, ButtonHeight)));
        owned.AddText(
            Place.Fill(left: 156, right: 20),
            "shop_owned",
            TextStyle.CardTitle.WithSize(40),
            colour: Colours.Claim
        );
        owned.AddText(
            Place.BottomRow(172, 20, 20, 32),
            "shop_wear",
            TextStyle.Note,
            TextAlign.Centre,
            Colours.SecondaryText
        );
        var flair = item.Add(new Shape(Place.TopLeft(18, -14, 150, 52), Colours.Alert, radius: 8, Brush.DefaultSlant));
        flair.AddText(Place.Fill(left: 12, right: 12), "label_new", TextStyle.SmallRow.InCapitals, TextAlign.Centre);

        return owner.Add(
            new CosmeticProduct
            {
                root = item,
                background = background,
                logo = item.Add(new LazyImage(Place.Centre(0, -90, 400, 400))),
                description = item.AddLabel(
                    Place.BottomRow(204, 20, 20, 32),
                    TextStyle.Note,
                    TextAlign.Centre,
                    Colours.SecondaryText
                ),
                title = item.AddLabel(Place.BottomRow(146, 20, 20, 56), TextStyle.CardTitle, TextAlign.Centre),
                buyButton = item.Add(
                    new Button(Place.Bottom(0, ButtonBottomMargin, 340, ButtonHeight), "", Colours.Shop, fontSize: 56)
                    {
                        Role = TextRole.Number,
                        Icon = "colour-coin",
                        IconSize = 52,
                        IconColour = Colour.White,
                        IsIconAfterText = true,
                        TakesFocus = false,
                    }
                ),
                earnedInText = item.AddLabel(
                    Place.BottomRow(ButtonBottomMargin, 30, 30, ButtonHeight),
                    TextStyle.SmallRow,
                    TextAlign.Centre,
                    Colours.Reward,
                    lines: 2
                ),
                purchased = owned,
                checkMark = owned.Add(new DoneBadge(Place.Left(84, 0, 56, 56))),
                newLabel = flair,
            }
        );
    }
}
