namespace Strikora.Progression;

[Saved]
public sealed class CareerProgressSave(Dictionary<int, CareerProgressNode>? progress, int version)
{
    public CareerProgressSave()
        : this(null, 0) { }

    public Dictionary<int, CareerProgressNode> Progress { get; private set; } = progress ?? [];
    public KitType KitType { get; set; }
    public int AlternativeKitId { get; set; }
    public int Version { get; set; } = version;
}
