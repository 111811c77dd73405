using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// What the popups for a purchase and for a won kit share: a picture on the left, the product's name and kind on the
/// right.
/// </summary>
sealed class ProductPopup
{
    const float ColumnLeft = 680;
    const float ColumnWidth = 596;
    const float ButtonBottom = 62;

    public ProductPopup(SceneObject owner)
    {
        Frame = new PopupFrame(owner, CanvasOrder.ScreenPopup, Place.Middle(0, 0, 1320, 700));
        Ground = Frame.Panel.Add(new Image(Place.Left(28, 0, 600, 644)) { Kind = ImageKind.Cover });
        Logo = Ground.Add(new Image(Place.Middle(0, 0, 600, 600)));
        Title = Frame.Panel.AddLabel(InColumn(84, 160), TextStyle.Headline, lines: 2);
        Kind = Frame.Panel.AddLabel(InColumn(250, 48), TextStyle.Subtitle);
        Kind.Alpha = Colours.Second;
    }

    public PopupFrame Frame { get; }
    public Image Ground { get; }
    public Image Logo { get; }
    public Label Title { get; }
    public Label Kind { get; }

    public static Place InColumn(float y, float height) => Place.TopLeft(ColumnLeft, y, ColumnWidth, height);

    public static Place ButtonAt(float right, float width) =>
        Place.BottomRight(right, ButtonBottom, width, Spacing.MainButtonHeight);
}
