using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Content;

/// <summary>The panel that slides in from the left with the team's captain.</summary>
static class KitChooserLayout
{
    const float Width = 640;

    public static ChooseKitWindow Build(MainMenu menu)
    {
        var owner = new SceneObject("Kit chooser");
        var canvas = new ScreenCanvas(owner, CanvasOrder.KitChooser);
        var panel = canvas.Add(
            new Panel(new(Vector2.Zero, Vector2.UnitY, Vector2.Zero, new(-Width, 0), new(Width, 0)), plain: true)
        );
        var name = panel.Add(new Label(Place.TopRow(124, 40, 40, 80), Role.Display, 60, "", .5f));
        var kits = panel.Add(
            new Button(Place.Bottom(0, 60, 400, 76), "", null, 32)
            {
                Role = Role.Label,
                Icon = "kit",
                IconSize = 42,
            }
        );
        canvas.Main = kits;
        return owner.Add(
            new ChooseKitWindow
            {
                mainMenu = menu,
                canvas = canvas,
                panelTr = panel,
                teamName = name,
                playerModel = PlayerView.Build(panel, Place.Bottom(0, 150, 521, 760), kits, null, TeamSide.Home, 14),
            }
        );
    }
}
