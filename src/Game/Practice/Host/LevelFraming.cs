using Engine.Drawing;

namespace Strikora.Practice;

/// <summary>
/// Moves the camera away from its follower just far enough to bring given things into the picture: a level's whole course
/// while its description is read, and what the player has to see next while he plays.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.LateFraming)]
public sealed class LevelFraming : Component
{
    const float SmoothSeconds = .3f;
    const float FastestSpeed = 400;
    const float FarthestBack = 90;
    const float FigureHeight = 7;

    /// <summary>The part of the picture that counters and buttons leave free, as a share of the way to its edges.</summary>
    static readonly Vector2 freeInPlay = new(.84f, .72f);

    /// <summary>The same beside the description and the prompt.</summary>
    static readonly Vector2 freeAtStart = new(.8f, .54f);

    /// <summary>It hangs in the follower, and so does this component.</summary>
    public required Camera lens;

    Vector3 velocity;
    bool isCutDue;

    /// <summary>Zones, figures and other things to show while <see cref="ShowsCourse"/> is set.</summary>
    public Component[] Course { get; set; } = [];

    /// <summary>Those to show at other times.</summary>
    public List<Component> Sights { get; } = [];

    public bool ShowsCourse { get; set; }

    /// <summary>The next frame jumps to its view instead of gliding there.</summary>
    public void Cut() => isCutDue = true;

    protected override void OnLateUpdate()
    {
        var wanted = Offset(ShowsCourse ? Course : Sights);
        if (isCutDue || ShowsCourse)
        {
            isCutDue = false;
            velocity = Vector3.Zero;
            Transform.LocalPosition = wanted;
            return;
        }

        Transform.LocalPosition = Maths.SmoothDamp(
            Transform.LocalPosition,
            wanted,
            ref velocity,
            SmoothSeconds,
            Time.Delta,
            FastestSpeed
        );
    }

    /// <summary>The smallest step back, and then the smallest step aside, from which all things are seen.</summary>
    Vector3 Offset(IReadOnlyList<Component> things)
    {
        if (things.Count == 0)
        {
            return Vector3.Zero;
        }

        var follower = Transform.Parent!;
        var free = ShowsCourse ? freeAtStart : freeInPlay;
        var slope = MathF.Tan(lens.FieldOfView * Maths.ToRadians / 2) * new Vector2(lens.Aspect, 1) * free;

        // Without stepping back, the camera would have to stand above the one and below the other.
        var least = new Vector2(float.NegativeInfinity);
        var most = new Vector2(float.PositiveInfinity);
        for (int i = 0; i < things.Count; i++)
        {
            var foot = things[i].Transform.Position.Flat();
            var size = things[i] is PratciseCheckpoint zone ? zone.box.Size.Flat() : Vector3.Zero;
            Include(foot + size / 2 * new Vector3(1, 0, 1));
            Include(foot + size / 2 * new Vector3(1, 0, -1));
            Include(foot + size / 2 * new Vector3(-1, 0, 1));
            Include(foot + size / 2 * new Vector3(-1, 0, -1));
            Include(foot.WithY(FigureHeight));
        }

        var needed = (least - most) / (2 * slope);
        float back = Math.Clamp(MathF.Max(needed.X, needed.Y), 0, FarthestBack);
        var aside = Vector2.Min(Vector2.Max(Vector2.Zero, least - slope * back), most + slope * back);
        return new(aside, -back);

        void Include(Vector3 point)
        {
            var way = point - follower.Position;
            var across = new Vector2(Vector3.Dot(way, follower.Right), Vector3.Dot(way, follower.Up));
            var reach = slope * Vector3.Dot(way, follower.Forward);
            least = Vector2.Max(least, across - reach);
            most = Vector2.Min(most, across + reach);
        }
    }
}
