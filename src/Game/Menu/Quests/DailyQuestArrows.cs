using Engine.Interface;

namespace Strikora.Menu;

/// <summary>
/// Arrows between two steps of the reward track. They turn green once the first of these steps is claimed.
/// </summary>
public sealed class DailyQuestArrows : Component
{
    const float Pause = .1f;

    public Image[] arrows = [];
    public Colour completeColor = new(0, 255, 0);
    public Colour openColor = new(0, 150, 255);
    Coroutine? animation;

    public bool IsAnimating => animation is { IsDone: false };

    public void SetState(bool isComplete)
    {
        animation?.Stop();
        for (int i = 0; i < arrows.Length; i++)
        {
            arrows[i].Colour = isComplete
                ? CompletedColourOfArrow(i)
                : openColor.ScaleAlpha(.8f - .2f * IndexFromEnd(i));
        }
    }

    int IndexFromEnd(int i) => arrows.Length - 1 - i;

    Colour CompletedColourOfArrow(int i) => completeColor.ScaleAlpha(.3f - .1f * IndexFromEnd(i));

    /// <summary>
    /// Turns the arrows green one after the other. With <paramref name="special"/>, each arrow waits until the track has
    /// scrolled it to the centre of the screen.
    /// </summary>
    public void AnimateArrows(bool special)
    {
        if (!IsAnimating && arrows.Length > 0)
        {
            animation = Run(special ? ColourArrowsReachingCentre() : ColourArrowsOneByOne());
        }
    }

    IEnumerator<Wait> ColourArrowsOneByOne()
    {
        for (int i = 0; i < arrows.Length; i++)
        {
            arrows[i].Colour = CompletedColourOfArrow(i);
            yield return Wait.Seconds(Pause);
        }
    }

    IEnumerator<Wait> ColourArrowsReachingCentre()
    {
        for (int i = 0; i < arrows.Length; i++)
        {
            var arrow = arrows[i];
            yield return Wait.While(() =>
                arrow.Canvas is { } canvas
                && Vector2.Transform(arrow.Size / 2, arrow.LocalToCanvas).X > canvas.Size.X / 2
            );
            arrow.Colour = CompletedColourOfArrow(i);
        }
    }
}
