namespace Strikora.Foundation.Look;

/// <summary>Horizontal alignment of a text within its label.</summary>
public static class TextAlign
{
    public const float Left = 0;
    public const float Centre = .5f;
    public const float Right = 1;
}
