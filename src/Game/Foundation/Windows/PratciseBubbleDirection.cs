namespace Strikora.Foundation;

/// <summary>Where a bubble's tail points; the box lies on the other side of the anchor.</summary>
public enum PratciseBubbleDirection
{
    LeftBottom = 0,
    RightBottom = 1,
    LeftTop = 2,
    RightTop = 3,
    Center = 4,
    CenterTop = 5,
    CenterBottom = 6,
    BottomLeft = 7,
    TopLeft = 8,
    BottomRight = 9,
    TopRight = 10,
}
