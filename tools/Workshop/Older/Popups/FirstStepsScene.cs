using Engine.Interface;
using Strikora.Foundation.Look;
using Strikora.Menu;

namespace Strikora.Workshop;

/// <summary>Development scene with an unused introduction to the home screen.</summary>
static class FirstStepsScene
{
    /// <summary>
    /// Position of the speech bubble's lower left corner, in units from the career button's centre. The bubble's tail
    /// reaches from there to the button.
    /// </summary>
    static readonly Vector2 bubbleOffset = new(290, 60);

    [DevelopmentScene("first steps")]
    static void Build(Scene scene) => PersistentCoroutine.RunInMenu(Open);

    static void Open(MainMenu menu)
    {
        var home = menu.mainButtonsWindow;
        var owner = new SceneObject("First steps");
        var canvas = new ScreenCanvas(owner, CanvasOrder.Bubble) { Modal = true };
        var tapArea = canvas.Add(new InvisibleFocusTarget(Place.Fill()) { Slant = 0 });
        canvas.MainButton = tapArea;

        // The button's place tells where the button will be. At this moment, it may still slide in.
        var button = home.careerButton.Rect.Centre - home.mainCanvas.Size / 2;
        var dim = home.mainCanvas.Add(new Shape(Place.Fill(), Colours.PopupDimming));
        var steps = new FirstSteps
        {
            bubble = PratciseBubbleLayout.Build(owner, canvas, canvas),
            allSiblings = [home.careerButton, dim],
            bubbleAnchoredPos = [button with { Y = -button.Y } + bubbleOffset],
            directions = [PratciseBubbleDirection.LeftBottom],
            colors = [Colour.White],
        };
        tapArea.Clicked += steps.SetBubble;
        steps.SetBubble();
        steps.bubble.Show();
    }
}
