namespace Engine.Desktop;

/// <summary>How large a new window is to be on the player's screen. Sizes are in the system's own units.</summary>
static class WindowSize
{
    /// <summary>Of the screen's free part. The rest is for the title bar, and for panels that don't say how large they are.</summary>
    const float MostOfScreen = .85f;

    /// <summary>The game's window on a small screen.</summary>
    public static readonly Vector2 Usual = new(1280, 720);

    /// <summary>
    /// How much larger than usual everything is to be: as the player's system enlarges texts, and at least so that the game
    /// takes half of the screen's width or height. Televisions have many pixels, and are seen from afar.
    /// </summary>
    public static float Growth(float textScale, Vector2 screen)
    {
        var half = screen / 2 / Usual;
        return MathF.Max(MathF.Max(1, textScale), MathF.Min(half.X, half.Y));
    }

    /// <summary>The size of a window that is so large on a small screen.</summary>
    public static Vector2 Fit(Vector2 size, float growth, Vector2 freeScreen)
    {
        var most = MostOfScreen * freeScreen / size;
        return Vector2.Round(size * MathF.Min(growth, MathF.Min(most.X, most.Y)));
    }
}
