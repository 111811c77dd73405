using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// What the popups for a purchase and for a won kit share: a picture on the left, the product's name and kind on the
/// right.
/// </summary>
sealed class ProductPopup
{
    const float TextColumnLeft = 680;
    const float TextColumnWidth = 596;
    const float ButtonBottomMargin = 62;

    public ProductPopup(SceneObject owner)
    {
        Frame = new PopupFrame(owner, CanvasOrder.ScreenPopup, Place.Centre(0, 0, 1320, 700));
        Background = Frame.Panel.Add(new Image(Place.Left(28, 0, 600, 644)) { Kind = ImageKind.Cropped });
        Logo = Background.Add(new Image(Place.Centre(0, 0, 600, 600)));
        Title = Frame.Panel.AddLabel(PlaceInTextColumn(84, 160), TextStyle.Headline, lines: 2);
        ProductKind = Frame.Panel.AddLabel(PlaceInTextColumn(250, 48), TextStyle.Subtitle);
        ProductKind.Alpha = Colours.SecondaryOpacity;
    }

    public PopupFrame Frame { get; }
    public Image Background { get; }
    public Image Logo { get; }
    public Label Title { get; }
    public Label ProductKind { get; }

    public static Place PlaceInTextColumn(float y, float height) =>
        Place.TopLeft(TextColumnLeft, y, TextColumnWidth, height);

    public static Place PlaceOfButton(float rightMargin, float width) =>
        Place.BottomRight(rightMargin, ButtonBottomMargin, width, Spacing.MainButtonHeight);
}
