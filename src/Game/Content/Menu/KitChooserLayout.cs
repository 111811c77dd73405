using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The panel for choosing a kit. It slides in from the left and shows the team's captain.</summary>
static class KitChooserLayout
{
    const float Width = 720;

    public static ChooseKitWindow Build(MainMenu menu)
    {
        var owner = new SceneObject("Kit chooser");
        var canvas = new ScreenCanvas(owner, CanvasOrder.KitChooser) { Modal = true };
        var dim = canvas.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        dim.PointerEvents.Clicked += canvas.MakeWindowAction((ChooseKitWindow window) => window.Hide());

        var closed = new Place(Vector2.Zero, Vector2.UnitY, Vector2.Zero, new(-Width, 0), new(Width, 0));
        var panel = canvas.Add(new Shape(closed, Backdrop.Blue));
        // Takes clicks, so that they don't reach the dimmed area and close the panel.
        panel.PointerEvents.Clicked += () => { };
        panel.Add(new Shape(Place.RightColumn(0, 0, 0, 8), Colours.Career));
        var column = panel.Add(new Element(Place.Centre(0, 0, Width, Canvas.ReferenceSize.Y)));
        column.Add(new Glow(Place.Bottom(0, 120, Width, 860), Colours.Career.ScaleAlpha(.4f))); // Makes dark kits stand out.
        var ring = new Place(new(.5f, 1), new(.5f, 1), new(.5f), new(0, -212), new(500));
        var floor = column.Add(new Shape(ring, Colours.Night.ScaleAlpha(.3f), radius: 250) { Scale = new(1, .18f) });
        floor.Add(new Ring(Place.Fill(), Colour.White.ScaleAlpha(.3f), width: 14, gapDegrees: 0));
        var stand = column.Add(new Element(Place.Bottom(0, 150, 521, 760)));

        var kits = PlayerView.AddKitButton(column, Place.Bottom(0, 40, 480, 84), Colours.Career);
        var goToShop = canvas.MakeWindowAction((ChooseKitWindow window) => window.GoToShop());
        var shop = PlayerView.AddShopButton(column, Place.Bottom(0, 138, 380, 80), goToShop);
        canvas.MainButton = kits;
        return owner.Add(
            new ChooseKitWindow
            {
                mainMenu = menu,
                canvas = canvas,
                panelTr = panel,
                dimmer = dim,
                teamName = column.AddLabel(Place.TopRow(124, 40, 40, 72), TextStyle.PanelTitle, TextAlign.Centre),
                playerModel = PlayerView.Build(stand, Place.Fill(), kits, shop, TeamSide.Home, yaw: 14),
            }
        );
    }
}
