using Engine.Drawing;
using Engine.Interface;

namespace Strikora.Menu;

// An introduction in speech bubbles. Only the development scene "first steps" sets it up.
partial class MainMenuButtonsWindow
{
    public PratciseBubble? bubble;

    /// <summary>What each step points at; the last one darkens the rest, and a tap on it leads on.</summary>
    public Element[] allSiblings = [];
    public Vector2[] bubbleAnchoredPos = [];
    public PratciseBubbleDirection[] directions = [];
    public Colour[] colors = [];
    int id;

    public void SetBubble()
    {
        if (bubble == null || allSiblings is not [.., var overlay])
        {
            return;
        }
        int last = allSiblings.Length;
        int step = id - 1;
        if (id > last)
        {
            bubble.DefaultState();
            overlay.Shown = false;
            return;
        }
        bool isFrame = id == 0 || id == last;
        if (isFrame)
        {
            bubble.Setup(
                Loc.Get($"menu_tutorial_{id}"),
                default,
                autoTurn: true,
                PratciseBubbleDirection.LeftBottom,
                centerText: false
            );
        }
        else
        {
            bubble.Setup(
                Loc.Get("onboarding_career"),
                bubbleAnchoredPos[step],
                autoTurn: false,
                directions[step],
                centerText: false
            );
        }
        bubble.ChangeColor(colors[isFrame ? 0 : step]);
        overlay.Parent?.Add(overlay);
        if (!isFrame)
        {
            allSiblings[step].Parent?.Add(allSiblings[step]);
        }
        id++;
    }
}
