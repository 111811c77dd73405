namespace Strikora.CareerLevels;

/// <summary>
/// A second mark for a zone that the camera sees almost from the edge. It copies the colour and visibility of the
/// zone's own mark.
/// </summary>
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
