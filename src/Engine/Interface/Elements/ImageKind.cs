namespace Engine.Interface;

/// <summary>How an image's sprite is fitted into its place.</summary>
public enum ImageKind
{
    /// <summary>Stretched over the whole place.</summary>
    Stretched,

    /// <summary>Fills the place without distortion, and is cropped at its edges.</summary>
    Cropped,

    /// <summary>As large as fits into the place without distortion or cropping.</summary>
    Fitted,

    /// <summary>Stretched, but the corners keep their size.</summary>
    Sliced,
    Tiled,

    /// <summary>Visible only in part, measured from one side. <see cref="Image.Amount"/> sets how much.</summary>
    FilledFromLeft,
    FilledFromRight,
    FilledFromTop,
    FilledFromBottom,

    /// <summary>Visible only in part, clockwise from the top.</summary>
    FilledClockwise,
}
