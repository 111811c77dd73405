namespace Engine.Drawing;

/// <summary>The graphics preset: cheap for old and weak graphics chips, rich for everything else.</summary>
public sealed record Quality(
    string Name,
    int ShadowSize,
    int ShadowLights,
    int CrowdCell,
    float Seats,
    bool BakedGround,
    float NearFigures
)
{
    public static readonly Quality Rich = new("rich", 1024, 4, 128, 1, BakedGround: false, 46);
    public static readonly Quality Cheap = new("cheap", 512, 1, 64, .85f, BakedGround: true, 16);

    public static Quality Current { get; set; } = Rich;

    /// <summary>Whether the preset stays as it is, however slow the machine is.</summary>
    public static bool IsFixed { get; set; }

    public static Quality? Named(string name) =>
        name == Rich.Name ? Rich
        : name == Cheap.Name ? Cheap
        : null;

    public bool IsRich => this == Rich;
}
