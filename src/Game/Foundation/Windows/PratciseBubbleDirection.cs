namespace Strikora.Foundation;

/// <summary>The side of a speech bubble on which its tail comes out, and the corner next to the tail.</summary>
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
