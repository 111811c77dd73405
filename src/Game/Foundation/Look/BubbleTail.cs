namespace Strikora.Foundation.Look;

/// <summary>Where the tail of a speech bubble comes out. Mirroring the bubble gives the other corners.</summary>
public enum BubbleTail
{
    None,
    LowerLeft,
    UpperLeft,
}
