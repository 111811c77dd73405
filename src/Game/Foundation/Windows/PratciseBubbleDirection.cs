namespace Strikora.Foundation;

/// <summary>The direction in which a bubble's tail points. The box lies on the opposite side of the anchor.</summary>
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
