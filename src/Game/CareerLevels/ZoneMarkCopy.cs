namespace Strikora.CareerLevels;

/// <summary>Marks a zone a second time at another angle, because the camera hardly sees the zone's own mark.</summary>
public sealed class ZoneMarkCopy : Component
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
