namespace Engine.Drawing;

/// <summary>A set of graphics settings: cheap for old and weak graphics chips, rich for all others.</summary>
public sealed record GraphicsQuality(
    string Name,
    int ShadowTextureSize,
    int ShadowLightCount,
    int SpectatorPictureHeight,
    float OccupiedSeatFraction,
    bool HasBakedGround,
    float MaxFullDetailDistance
)
{
    public static readonly GraphicsQuality Rich = new("rich", 1024, 4, 128, 1, HasBakedGround: false, 46);
    public static readonly GraphicsQuality Cheap = new("cheap", 512, 1, 64, .85f, HasBakedGround: true, 16);

    public static GraphicsQuality Current { get; set; } = Rich;

    /// <summary>Whether the preset stays as it is, however slow the machine is.</summary>
    public static bool IsPresetLocked { get; set; }

    public static GraphicsQuality? FindByName(string name) =>
        name == Rich.Name ? Rich
        : name == Cheap.Name ? Cheap
        : null;

    public bool IsRich => this == Rich;
}
