using Engine.Interface;

namespace Strikora.Menu;

/// <summary>
/// A map that the player can drag and that scrolls smoothly to its stops. The links are drawn below the stops.
/// </summary>
public sealed class MapView : ScrollView, IScrollContainer
{
    // Minimum and maximum seconds for which the map scrolls.
    const float MinScrollSeconds = .25f;
    const float MaxScrollSeconds = 2;

    readonly Element linkLayer;
    readonly List<MapStop> stops = [];
    readonly List<MapLink> links = [];

    /// <param name="size">
    /// Size of the map in units. With a width or height of 0, the map is as wide or high as the screen.
    /// </param>
    public MapView(Vector2 size)
        : base(Place.Fill(), size) => linkLayer = Content.Add(new Element(Place.Fill()));

    public event Action<MapStop>? StopClicked;

    public IReadOnlyList<MapStop> Stops => stops;
    public IReadOnlyList<MapLink> Links => links;

    /// <summary>
    /// Position to which a selected stop scrolls, relative to the centre of the screen: left of the panel, below the header.
    /// </summary>
    public Vector2 SelectedStopPosition { get; set; } = new(-330, 30);

    public T AddStop<T>(T stop)
        where T : MapStop
    {
        stops.Add(stop);
        stop.Clicked += () => StopClicked?.Invoke(stop);
        return Content.Add(stop);
    }

    public MapLink AddLink(Element from, Element to, bool open)
    {
        var link = linkLayer.Add(new MapLink(from, to, open));
        links.Add(link);
        if (from is MapStop stop && to is MapStop next)
        {
            stop.LinkTo(next);
        }
        return link;
    }

    public MapStop? GetNodeById(int id) => stops.Find(stop => stop.Id == id);

    public IEnumerable<MapLink> LinksTo(Element stop) => links.Where(link => link.Target == stop);

    public void RemoveStopsAndLinks()
    {
        foreach (var stop in stops)
        {
            Content.Remove(stop);
        }
        stops.Clear();
        links.Clear();
        linkLayer.Clear();
    }

    /// <summary>Whether some part of a stop is on the screen.</summary>
    public bool IsVisible(Element stop) =>
        stop.TransformBoundsTo(this).Intersect(new(0, 0, Size.X, Size.Y)) is { Width: > 0, Height: > 0 };

    public void CentreOn(Element stop)
    {
        Stop();
        Offset = ScrollOffsetFor(stop);
    }

    public void ScrollToStop(Element stop, float seconds = MinScrollSeconds) =>
        ScrollTo(ScrollOffsetFor(stop), seconds);

    /// <summary>Scrolls to a stop. A longer distance takes longer, so that the player can follow the movement.</summary>
    public void ScrollSlowlyTo(Element stop) => ScrollSlowlyTo(ScrollOffsetFor(stop));

    /// <summary>Scrolls to an element and centres it horizontally, because no panel opens beside it.</summary>
    public void ScrollSlowlyToCentre(Element target) =>
        ScrollSlowlyTo(ScrollOffsetFor(target) with { X = target.TransformBoundsTo(Content).Centre.X - Size.X / 2 });

    void ScrollSlowlyTo(Vector2 offset)
    {
        float screens = Vector2.Distance(Offset, offset) / Size.X;
        ScrollTo(offset, Math.Clamp(screens / 2, MinScrollSeconds, MaxScrollSeconds));
    }

    /// <summary>
    /// Scrolls to a stop that was selected with keys or gamepad. A stop under the pointer is already visible.
    /// </summary>
    void IScrollContainer.ScrollIntoView(Element inside)
    {
        if (!Input.IsPointerInUse)
        {
            ScrollTo(ScrollOffsetFor(inside));
        }
    }

    Vector2 ScrollOffsetFor(Element stop) =>
        Vector2.Clamp(
            stop.TransformBoundsTo(Content).Centre - Size / 2 - SelectedStopPosition,
            Vector2.Zero,
            MaxOffset
        );
}
