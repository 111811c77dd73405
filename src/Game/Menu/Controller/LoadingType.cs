namespace Strikora.Menu;

/// <summary>Which indicator shows while a mode's screen loads.</summary>
public enum LoadingType
{
    /// <summary>The full-screen indicator, with the menu hidden.</summary>
    FullScreen = 1,

    /// <summary>The small indicator over the menu.</summary>
    Overlay = 2,
}
