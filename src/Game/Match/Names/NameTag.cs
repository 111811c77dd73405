using Engine.Interface;

namespace Strikora.Match;

/// <summary>Places players' names on the screen, so that they follow their players.</summary>
static class NameTag
{
    const float Line = 34;

    /// <summary>
    /// Horizontal gap between two names, in pixels of the layout, at which the lower one begins to move down.
    /// </summary>
    const float AvoidanceStartGap = 60;

    /// <summary>
    /// Opacity (0 to 1) of a name over the ball, and distance from the ball in pixels of the layout at which a name is fully
    /// opaque.
    /// </summary>
    const float OpacityOverBall = .25f;
    const float OpaqueDistanceFromBall = 24;

    static readonly Vector2 size = new(320, 40);

    /// <summary>
    /// Places the label below the player's position on the screen, or hides it while the player is behind the camera.
    /// </summary>
    public static void PlaceBelow(Label label, BallOwner player, float distance)
    {
        var at = label.Canvas?.WorldToCanvas(player.Position);
        label.Alpha = at == null ? 0 : 1;
        if (at is { } place)
        {
            label.Place = new(default, default, new(.5f), place + new Vector2(0, distance), size);
        }
    }

    /// <summary>
    /// Moves the lower one of two names down before they cover each other. The same name stays lower until they are apart,
    /// so that the names of two players in a duel don't keep swapping.
    /// </summary>
    public static void KeepApart(Label one, Label other, ref bool oneIsLower)
    {
        var apart = one.Position - other.Position;
        float share = Maths.InverseLerp(size.X + AvoidanceStartGap, size.X, MathF.Abs(apart.X));
        if (share == 0 || MathF.Abs(apart.Y) >= Line)
        {
            oneIsLower = apart.Y > 0;
        }
        var lower = oneIsLower ? one : other;
        float gap = oneIsLower ? apart.Y : -apart.Y;
        var down = new Vector2(0, MathF.Max(0, Line - gap) * share);
        lower.Position += down;
    }

    /// <summary>Makes a name partly transparent while it lies over the ball.</summary>
    public static void FadeOverBall(Label label)
    {
        if (
            label.Alpha == 0
            || Ball.Instance is not { } ball
            || label.Canvas?.WorldToCanvas(ball.VisiblePosition) is not { } at
        )
        {
            return;
        }
        var beside = Vector2.Abs(at - label.Position) - label.Paragraph.Size / 2;
        label.Alpha = Maths.Lerp(OpacityOverBall, 1, MathF.Max(beside.X, beside.Y) / OpaqueDistanceFromBall);
    }
}
