using Engine.Interface;
using Strikora.Foundation.Look;

namespace Strikora.Menu;

/// <summary>
/// The panel that slides in from the right edge of a map and describes what the player has selected there.
/// </summary>
public sealed class MapPanel : Panel
{
    public const float Width = 700;

    /// <summary>
    /// Height in units. It is the same in high windows, because the panel's contents wouldn't fill more space.
    /// </summary>
    const float Height = 900;
    const float Margin = 50;
    const float SlideDistance = 800;

    /// <summary>Smoothing time of the slide in seconds: a smaller value makes the panel faster.</summary>
    const float SmoothingSeconds = .07f;

    /// <summary>Remaining fraction of the slide below which the panel jumps to its end.</summary>
    const float SnapFraction = .002f;

    readonly Place placeWhenOpen;

    /// <summary>Fraction (0 to 1) of the panel that has slid in, and the change of that fraction per second.</summary>
    float openFraction;
    float speed;

    public MapPanel()
        : base(Place.Right(Margin, (Spacing.ContentTop - Spacing.BottomMargin) / 2, Width, Height))
    {
        placeWhenOpen = Place;

        // A tap on the panel must not reach the map behind it.
        PointerEvents.Clicked += () => { };
        ForceCloseDescription();
    }

    /// <summary>Whether the panel is open or sliding in.</summary>
    public bool IsOpen { get; private set; }

    public bool IsSliding => openFraction != Goal;

    float Goal => IsOpen ? 1 : 0;

    public void Open()
    {
        IsOpen = true;
        Shown = true;
    }

    public void Close() => IsOpen = false;

    public void ForceCloseDescription()
    {
        IsOpen = false;
        MoveTo(0);
    }

    protected override void OnUpdate(float seconds)
    {
        float next = Maths.SmoothDamp(openFraction, Goal, ref speed, SmoothingSeconds, seconds);
        MoveTo(MathF.Abs(next - Goal) < SnapFraction ? Goal : next);
    }

    void MoveTo(float fraction)
    {
        openFraction = fraction;
        speed = IsSliding ? speed : 0;
        Shown = IsOpen || openFraction > 0;
        var way = new Vector2(SlideDistance * (1 - openFraction), 0);
        Place = placeWhenOpen with { Position = placeWhenOpen.Position + way };
        RemainingMovement = -way;
        IsLeaving = !IsOpen;
    }
}
