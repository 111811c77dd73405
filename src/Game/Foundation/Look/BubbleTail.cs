namespace Strikora.Foundation.Look;

/// <summary>Where a speech bubble's tail comes out. The other corners are reached by mirroring.</summary>
public enum BubbleTail
{
    None,
    LowerLeft,
    UpperLeft,
}
