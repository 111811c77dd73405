namespace Strikora.CareerLevels;

/// <summary>A second mark of a zone that the camera sees edge on. It stands on the grass and shows whatever that zone shows.</summary>
public sealed class ZoneEcho : Component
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
