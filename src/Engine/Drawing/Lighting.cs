namespace Engine.Drawing;

/// <summary>
/// The light of a place, as numbers. Colours are linear, not as on the screen; Fog holds a colour and how dense it is;
/// Grade holds exposure, saturation and how dark the picture's corners get.
/// </summary>
public sealed record Lighting(Vector3 ToSun, Vector3 SunColour, Vector3 Sky, Vector3 Ground, Vector4 Fog, Vector3 Grade)
{
    /// <summary>A warm lamp from the upper left in a blue room: for trophies, goods and figures in menus.</summary>
    public static readonly Lighting Studio = new(
        Vector3.Normalize(new(-.55f, .75f, -.65f)),
        new Vector3(1.0f, .96f, .90f) * 1.55f,
        new Vector3(.62f, .76f, 1.0f) * .80f,
        new Vector3(.10f, .20f, .62f) * .75f,
        Vector4.Zero,
        new(1.0f, 1.06f, 0)
    );

    /// <summary>For every camera that has no light of its own.</summary>
    public static Lighting Current { get; set; } = Studio;

    /// <summary>How much open sky and sun reach a place, where something stands in the way of either.</summary>
    public static Func<Vector3, Vector2>? Shade { get; set; }
}
