using Engine.Interface;

namespace Strikora.Match;

/// <summary>A name on the screen that goes along with its player.</summary>
static class NameTag
{
    const float Line = 34;

    /// <summary>The way over which a name gives way, before the two would touch.</summary>
    const float Approach = 60;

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

    /// <summary>Where two names would cover each other, the lower one gives way, the more the closer they come.</summary>
    public static void KeepApart(Label one, Label other)
    {
        var (stays, givesWay) = one.Place.Position.Y <= other.Place.Position.Y ? (one, other) : (other, one);
        var apart = givesWay.Place.Position - stays.Place.Position;
        if (apart.Y >= Line)
        {
            return;
        }
        float share = Maths.InverseLerp(size.X + Approach, size.X, MathF.Abs(apart.X));
        var down = new Vector2(0, (Line - apart.Y) * share);
        givesWay.Place = givesWay.Place with { Position = givesWay.Place.Position + down };
    }
}
