namespace Strikora.CareerLevels;

/// <summary>
/// A second mark for a zone whose own mark the camera sees almost edge-on. Both marks have the same colour and visibility.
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
