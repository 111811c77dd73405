using Engine.Interface;

namespace Strikora.Foundation.Look;

/// <summary>The effect of pressing an element: it sinks, and its shadow becomes smaller.</summary>
public static class PressEffect
{
    public const float SinkDistance = 6;

    /// <summary>
    /// Draws the shadow of an element. During a press, a high shadow fades into a low one. Any height between them would
    /// need a shadow picture of its own.
    /// </summary>
    public static void DrawShadow(Brush brush, Rect body, float radius, float slant, float pressProgress)
    {
        if (pressProgress < 1)
        {
            brush.Shadow(
                body.Move(0, 10),
                Colours.Night.ScaleAlpha(.35f * (1 - pressProgress)),
                blur: 18,
                radius,
                slant
            );
        }
        if (pressProgress > 0)
        {
            brush.Shadow(body.Move(0, 3), Colours.Night.ScaleAlpha(.35f * pressProgress), blur: 6, radius, slant);
        }
    }
}
