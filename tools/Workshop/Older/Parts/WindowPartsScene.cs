/*
 * Lays out the widgets on one canvas and a popup on a second one. An instance of this component
 * links them: it is the client that the background notifies of clicks, and the window that the
 * input blocker can close. The popup canvas's visibility is the only record of whether that window
 * is open.
 */
using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Workshop;

/// <summary>
/// Development scene with widgets that no screen uses: a list with fading edges, a text with a link, a background that
/// counts its clicks, and a window that closes on a click outside it.
/// </summary>
sealed class WindowPartsScene : Component, IBgClickClient, IClosableWindow
{
    const int ListRowCount = 30;
    const float ListRowHeight = 70;

    public required Label clickCountLabel;
    public required Canvas popup;

    int clickCount;

    /// <summary>
    /// Derived from the canvas, so it also holds when the button opens the popup by setting Shown
    /// directly.
    /// </summary>
    public bool Closed => !popup.Shown;

    public void Close() => popup.Shown = false;

    /// <summary>
    /// Incremented before it is formatted, so the first click shows 1.
    /// </summary>
    public void BgClicked() => clickCountLabel.Text = $"Background clicks: {++clickCount}";

    [DevelopmentScene("older window parts")]
    static void Build(Scene scene)
    {
        new SceneObject("Camera").Add(new Camera { IsMain = true });
        var canvas = OlderScreen.NewCanvas("Window parts");
        canvas.Shown = true;
        var owner = canvas.Owner;
        var background = owner.Add(new BgClick { clickArea = canvas.Add(new Element(Place.Fill())) });
        AddList(canvas.Add(new Panel(Place.Left(120, 0, 600, 800), plain: true)));
        canvas.Add(
            new InfoText(Place.TopLeft(840, 700, 900, 120), TextRole.Text, 34, "This is [a link] in a sentence.")
        );

        var frame = new PopupFrame(owner, CanvasOrder.Popup, Place.Centre(0, 0, 900, 300));
        frame.Panel.AddLabel(Place.Fill(), TextStyle.Title, TextAlign.Centre).Text = "Click beside me";
        // The handler is empty on purpose: it gives the panel a click receiver of its own, so that
        // a click on it is not treated as one beside it.
        frame.Panel.PointerEvents.Clicked += () => { };
        var parts = owner.Add(
            new WindowPartsScene
            {
                clickCountLabel = canvas.AddLabel(Place.TopLeft(840, 140, 900, 80), TextStyle.Title),
                popup = frame.Canvas,
            }
        );
        // The background is created before the component that it notifies, so the link is made
        // afterwards.
        background.SetParent(parts);
        // Children[0] relies on the order in which the popup frame fills its canvas. A change of
        // that order would change the area that closes the window.
        owner.Add(new InputBlocker { clickArea = frame.Canvas.Children[0], relatedWindow = parts });
        canvas.Add(new Button(Place.TopLeft(840, 500, 400, 90), "Window")).Clicked += () => frame.Canvas.Shown = true;
    }

    static void AddList(Element panel)
    {
        // The content is 30 * 70 = 2100 high in a panel of 800, so there is enough to scroll. The
        // last row starts at 2030 and ends exactly at the content's lower edge.
        var list = panel.Add(
            new ScrollWithGradients(
                Place.Fill(),
                new(0, ListRowCount * ListRowHeight),
                colourAbove: Colours.PanelTop,
                colourBelow: Colours.PanelBottom
            )
        );
        for (int i = 0; i < ListRowCount; i++)
        {
            var row = list.Content.Add(
                new Shape(Place.TopRow(i * ListRowHeight, 0, 0, ListRowHeight), Colours.RowBackground(i))
            );
            row.AddLabel(Place.Fill(left: 30), TextStyle.Row).Text = $"Row {i + 1}";
        }
    }
}
