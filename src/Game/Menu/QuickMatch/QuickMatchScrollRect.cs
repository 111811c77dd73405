using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A list that glides to where it is sent, until the player takes hold of it.</summary>
public class QuickMatchScrollRect(Place place, Vector2 contentSize) : ScrollView(place, contentSize)
{
    const float GlideSpeed = 8;
    const float FadeHeight = 90;

    bool scrolling;
    float scrollTimer;
    Vector2 oldPos;
    Vector2 newPos;

    /// <param name="pos">How far the content is to have moved up.</param>
    public void LerpScroll(Vector2 pos)
    {
        Stop();
        oldPos = Offset;
        newPos = pos;
        scrollTimer = 0;
        scrolling = true;
    }

    /// <summary>Its lower end fades as long as there is more below.</summary>
    protected override void PaintChildren(Brush brush)
    {
        base.PaintChildren(brush);
        float more = Math.Min(FadeHeight, Room.Y - Offset.Y);
        if (more > 0)
        {
            brush.Box(new(0, Size.Y - more, Size.X, more), Fill.Down(Colours.Night.Fade(0), Colours.Night));
        }
    }

    protected override void BeginDrag()
    {
        base.BeginDrag();
        scrolling = false;
    }

    protected override void OnUpdate(float seconds)
    {
        base.OnUpdate(seconds);
        if (!scrolling)
        {
            return;
        }
        scrollTimer += seconds * GlideSpeed;
        Offset = Vector2.Lerp(oldPos, newPos, Maths.Clamp01(scrollTimer));
        scrolling = scrollTimer < 1;
    }
}
