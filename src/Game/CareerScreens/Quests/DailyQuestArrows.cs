using Engine.Drawing;
using Engine.Interface;

namespace Strikora.CareerScreens;

/// <summary>
/// Arrows between two steps of the reward track. They turn green once the first of these steps is claimed.
/// </summary>
public sealed class DailyQuestArrows : Component
{
    const float Pause = .1f;

    public Image[] arrows = [];
    public Colour completeColor = new(0, 255, 0);
    public Colour openColor = new(0, 150, 255);
    Routine? animation;

    public bool IsAnimating => animation is { Done: false };

    public void SetState(bool isComplete)
    {
        animation?.Stop();
        for (int i = 0; i < arrows.Length; i++)
        {
            arrows[i].Colour = isComplete ? Green(i) : openColor.Fade(.8f - .2f * FromLast(i));
        }
    }

    int FromLast(int i) => arrows.Length - 1 - i;

    Colour Green(int i) => completeColor.Fade(.3f - .1f * FromLast(i));

    /// <summary>
    /// Turns the arrows green one after the other. With <paramref name="special"/>, each arrow does so when it reaches
    /// the centre of the screen.
    /// </summary>
    public void AnimateArrows(bool special)
    {
        if (!IsAnimating && arrows.Length > 0)
        {
            animation = Run(special ? TurnInTheMiddle() : TurnInTurn());
        }
    }

    IEnumerator<Wait> TurnInTurn()
    {
        for (int i = 0; i < arrows.Length; i++)
        {
            arrows[i].Colour = Green(i);
            yield return Wait.Seconds(Pause);
        }
    }

    IEnumerator<Wait> TurnInTheMiddle()
    {
        for (int i = 0; i < arrows.Length; i++)
        {
            var arrow = arrows[i];
            yield return Wait.While(() =>
                arrow.Canvas is { } canvas && Vector2.Transform(arrow.Size / 2, arrow.World).X > canvas.Size.X / 2
            );
            arrow.Colour = Green(i);
        }
    }
}
