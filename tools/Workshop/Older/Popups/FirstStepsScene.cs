using Engine.Drawing;
using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Development scene with an unused introduction to the home screen.</summary>
static class FirstStepsScene
{
    /// <summary>Position at which the speech bubble points, in units from the career button's lower left corner.</summary>
    static readonly Vector2 bubbleOffset = new(680, 70);

    [DevelopmentScene("first steps")]
    static void Build(Scene scene) => PersistentCoroutine.RunInMenu(Open);

    static void Open(MainMenu menu)
    {
        var home = menu.mainButtonsWindow;
        var owner = new SceneObject("First steps");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Bubble) { Modal = true };
        var tapArea = canvas.Add(new InvisibleFocusTarget(Place.Fill()) { Slant = 0 });
        canvas.MainButton = tapArea;

        var dim = home.mainCanvas.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        var steps = new FirstSteps
        {
            bubble = PratciseBubbleLayout.Build(owner, canvas, canvas),
            allSiblings = [home.careerButton, dim],
            bubbleAnchoredPos = [home.careerButton.OffsetFromScreenCentre + bubbleOffset],
            directions = [PratciseBubbleDirection.LeftBottom],
            colors = [Colour.White],
        };
        tapArea.Clicked += steps.SetBubble;
        steps.SetBubble();
        steps.bubble.Show();
    }
}
