using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>A list that glides to where it is sent, until the player takes hold of it.</summary>
public class QuickMatchScrollRect(Place place, Vector2 contentSize)
    : ScrollWithGradients(place, contentSize, above: Colours.PanelTop, below: Colours.PanelBottom)
{
    const float GlideSpeed = 8;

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
