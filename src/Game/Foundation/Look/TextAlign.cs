namespace Strikora.Foundation.Look;

/// <summary>Where a text stands in the width of its label.</summary>
public static class TextAlign
{
    public const float Left = 0;
    public const float Centre = .5f;
    public const float Right = 1;
}
