using Engine.Interface;

namespace Strikora.Match;

/// <summary>A name on the screen that goes along with its player.</summary>
static class NameTag
{
    const float Line = 34;

    /// <summary>The way over which a name gives way, before the two would touch.</summary>
    const float Approach = 60;

    /// <summary>How much is left of a name that lies over the ball, and how near the ball has to come.</summary>
    const float OverBall = .25f;
    const float BallRoom = 24;

    static readonly Vector2 size = new(320, 40);

    /// <summary>Places the label below the player's screen point, or hides it while he is behind the camera.</summary>
    public static void Put(Label label, BallOwner who, float below)
    {
        var at = label.Canvas?.Find(who.Position);
        label.Alpha = at == null ? 0 : 1;
        if (at is { } place)
        {
            label.Place = new(default, default, new(.5f), place + new Vector2(0, below), size);
        }
    }

    /// <summary>
    /// Where two names would cover each other, the lower one gives way, the more the closer they come. It stays the
    /// lower one until they are clear of each other, or two men in a duel would swap their names at every step.
    /// </summary>
    public static void KeepApart(Label one, Label other, ref bool oneIsLower)
    {
        var apart = one.Position - other.Position;
        float share = Maths.InverseLerp(size.X + Approach, size.X, MathF.Abs(apart.X));
        if (share == 0 || MathF.Abs(apart.Y) >= Line)
        {
            oneIsLower = apart.Y > 0;
        }
        var lower = oneIsLower ? one : other;
        float gap = oneIsLower ? apart.Y : -apart.Y;
        var down = new Vector2(0, MathF.Max(0, Line - gap) * share);
        lower.Position += down;
    }

    /// <summary>Lets the ball be seen through a name that lies over it.</summary>
    public static void ShowBall(Label label)
    {
        if (label.Alpha == 0 || Ball.Instance is not { } ball || label.Canvas?.Find(ball.SeenPosition) is not { } at)
        {
            return;
        }
        var beside = Vector2.Abs(at - label.Position) - label.Paragraph.Size / 2;
        label.Alpha = Maths.Lerp(OverBall, 1, MathF.Max(beside.X, beside.Y) / BallRoom);
    }
}
