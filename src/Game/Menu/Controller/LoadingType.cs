namespace Strikora.Menu;

/// <summary>How the load of a mode's screen shows.</summary>
public enum LoadingType
{
    None = 0,

    /// <summary>Instead of the menu.</summary>
    Main = 1,

    /// <summary>Over the menu.</summary>
    Overlay = 2,
}
