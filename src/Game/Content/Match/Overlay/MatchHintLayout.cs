using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Content;

/// <summary>
/// The hint in a career match: a flat speech bubble at the lower edge, so that it doesn't cover the ball at a penalty.
/// </summary>
static class MatchHintLayout
{
    const float FontSize = 34;
    const float LineHeightFactor = 1.1f;
    const float SidePadding = 44;
    const float TopPadding = 23;
    const float DistanceFromLowerEdge = 18;

    public static readonly Template Template = new("Match hint", Build);

    /// <summary>Creates the point above which the bubble appears, close to the centre of the lower edge.</summary>
    public static Element CreateBubbleAnchor() => new(Place.Centre(0, -DistanceFromLowerEdge, 0, 0));

    static void Build(SceneObject owner)
    {
        var canvas = ScreenCanvas.CreateOverlay(owner, CanvasOrder.Bubble);
        var edge = canvas.Add(new Element(Place.Bottom(0, 0, 0, 0)));
        var bubble = PratciseBubbleLayout.Build(owner, canvas, edge);
        bubble.keepsSmallLetters = true;
        bubble.horizontalPadding = SidePadding;
        bubble.verticalPadding = TopPadding;
        bubble.contents.Paragraph.FontSize = FontSize;
        bubble.contents.Paragraph.LineHeight = LineHeightFactor;
    }
}
