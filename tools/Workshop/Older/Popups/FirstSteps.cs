using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>Introduction in speech bubbles: a greeting, a text for each step and a closing text.</summary>
sealed class FirstSteps
{
    public required PratciseBubble bubble;

    /// <summary>Elements at which the steps point. The last element darkens the rest of the screen instead.</summary>
    public required Element[] allSiblings;
    public required Vector2[] bubbleAnchoredPos;
    public required PratciseBubbleDirection[] directions;
    public required Colour[] colors;
    int id;

    public void SetBubble()
    {
        var overlay = allSiblings[^1];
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
