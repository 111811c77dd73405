namespace Engine.Interface;

public enum ImageKind
{
    /// <summary>Stretched over its place.</summary>
    Simple,

    /// <summary>Fills its place and loses what sticks out.</summary>
    Cover,

    /// <summary>Stays whole in its place.</summary>
    Contain,

    /// <summary>Corners keep their size.</summary>
    Sliced,
    Tiled,

    /// <summary>Shown up to a share of its way, from the side that says so.</summary>
    FromLeft,
    FromRight,
    FromTop,
    FromBottom,

    /// <summary>Shown as far as a hand has gone round from the top.</summary>
    Radial,
}
