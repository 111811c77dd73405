using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>The panel that slides in from the right edge of a map and tells about the selected stop.</summary>
public sealed class MapPanel : Panel
{
    public const float Width = 700;

    /// <summary>It does not grow in a taller window: the pictures on it are wide ones.</summary>
    const float Height = 900;
    const float Margin = 50;
    const float Travel = 800;

    const float ComingSeconds = .33f;
    const float GoingSeconds = .25f;

    readonly Place openPlace;
    Glide share;

    public MapPanel()
        : base(Place.Right(Margin, (Spacing.Top - Spacing.Bottom) / 2, Width, Height))
    {
        openPlace = Place;

        // A tap on the panel must not reach the map behind it.
        Touch.Clicked += () => { };
        ForceCloseDescription();
    }

    /// <summary>It is in, or on its way in.</summary>
    public bool IsOpen { get; private set; }

    public bool IsSliding => share.Moves;

    public void Open()
    {
        IsOpen = true;
        Shown = true;
        share.Go(1, ComingSeconds);
    }

    public void Close()
    {
        IsOpen = false;
        share.Go(0, GoingSeconds);
    }

    public void ForceCloseDescription()
    {
        IsOpen = false;
        share = new(0);
        Move();
    }

    protected override void OnUpdate(float seconds)
    {
        share.Advance(seconds);
        Move();
    }

    void Move()
    {
        Shown = IsOpen || share.Moves;
        var way = new Vector2(Travel * (1 - share.Value), 0);
        Place = openPlace with { Position = openPlace.Position + way };
        WayLeft = -way;
        IsLeaving = !IsOpen;
    }
}
