namespace Engine.Interface;

/// <summary>How an image's sprite is fitted into its place.</summary>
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

    /// <summary>Filled from one side, as far as the image's amount says.</summary>
    FromLeft,
    FromRight,
    FromTop,
    FromBottom,

    /// <summary>Filled clockwise from the top.</summary>
    Radial,
}
