/*
 * Draws one step of the ladder as done, current or still to come. The ladder sets the amount
 * through SetText when it creates the step, and calls SetState whenever its progress changes.
 */
using Engine.Interface;

namespace Strikora.Workshop;

/// <summary>A step of the ladder of free coins.</summary>
public sealed class RewardedAdCycleStage : Component
{
    const float ActiveScale = 1.3f;

    public required Label text;
    public required Shape bg;
    public required Image coinsImage;
    public required Element doneObj;
    public Colour greenTextColor = new(10, 209, 0);
    public Colour greenBgColor = new(0, 104, 55);
    public float textPosX = 25;

    public void SetText(int value) => text.Text = value.ToString("n0", CultureInfo.InvariantCulture);

    public void SetState(int stageIdx, bool active, bool done)
    {
        // Done wins over active, so a claimed step doesn't show as the current one.
        bool going = active && !done;
        var ink =
            done ? greenTextColor
            : going ? Colour.White
            : Colour.White.WithAlpha(.3f);
        // Steps still to come alternate between .1 for even and .05 for odd indices, so that
        // neighbours can be told apart.
        bg.Fill = done || going ? greenBgColor : Colour.White.WithAlpha(stageIdx % 2 == 0 ? .1f : .05f);
        text.Colour = ink;
        // The coin sits on the left and the tick on the right, so the number moves away from
        // whichever is shown: to 25 beside the coin, to -25 beside the tick.
        text.Position = text.Position with { X = done ? -textPosX : textPosX };
        text.Scale = new(going ? ActiveScale : 1);
        coinsImage.Shown = !done;
        doneObj.Shown = done;
        if (!done)
        {
            coinsImage.Colour = ink;
        }
    }
}
