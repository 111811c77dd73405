namespace Strikora.Foundation.Look;

/// <summary>Levels are round; what is won or special stands on its corner.</summary>
public enum NodeShape
{
    Disc,
    Diamond,
}
