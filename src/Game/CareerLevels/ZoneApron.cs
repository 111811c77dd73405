namespace Strikora.CareerLevels;

/// <summary>A mark on the grass below an upright zone, which shows whatever that zone shows.</summary>
public sealed class ZoneApron : Component
{
    public required ZoneRenderer source;
    public required ZoneRenderer look;

    protected override void OnLateUpdate()
    {
        Transform.Position = Transform.Position.Flat();
        look.Colour = source.Colour;
        look.ShowsOutline = source.ShowsOutline;
        look.ShowsFill = source.ShowsFill;
    }
}
