namespace Strikora.Foundation.Look;

/// <summary>The margins and gaps that all screens share, in canvas units.</summary>
public static class Spacing
{
    /// <summary>Distance between the content and the left and right edge of the screen.</summary>
    public const float ScreenMargin = 56;

    /// <summary>Distance from the top of the screen to the content below the header.</summary>
    public const float ContentTop = 128;
    public const float BottomMargin = 52;

    /// <summary>Distance from the edge of a panel to its content.</summary>
    public const float PanelPadding = 44;
    public const float PanelGap = 24;
    public const float ButtonGap = 20;
    public const float RowGap = 4;
    public const float MainButtonHeight = 112;
    public const float SmallButtonHeight = 72;
}
