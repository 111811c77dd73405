namespace Engine.Drawing;

/// <summary>
/// The lighting of a scene, with colours in linear colour space. <see cref="Fog"/> holds a colour and its density.
/// <see cref="ColourGrading"/> holds exposure, saturation and how dark the picture's corners are.
/// </summary>
public sealed record Lighting(
    Vector3 DirectionToSun,
    Vector3 SunColour,
    Vector3 SkyColour,
    Vector3 GroundColour,
    Vector4 Fog,
    Vector3 ColourGrading
)
{
    /// <summary>Warm light from the upper left in a blue room, for trophies, shop items and figures in menus.</summary>
    public static readonly Lighting Studio = new(
        Vector3.Normalize(new(-.55f, .75f, -.65f)),
        new Vector3(1.0f, .96f, .90f) * 1.55f,
        new Vector3(.62f, .76f, 1.0f) * .80f,
        new Vector3(.10f, .20f, .62f) * .75f,
        Vector4.Zero,
        new(1.0f, 1.06f, 0)
    );

    /// <summary>The lighting for every camera that has none of its own.</summary>
    public static Lighting Current { get; set; } = Studio;

    /// <summary>
    /// Returns how much open sky (x) and sun (y) reach a position, each from 0 to 1. Null if everything is fully lit.
    /// </summary>
    public static Func<Vector3, Vector2>? FindLightAt { get; set; }
}
