using Engine.Interface;

namespace Strikora.Match;

/// <summary>A name on the screen that goes along with its player.</summary>
static class NameTag
{
    static readonly Vector2 size = new(320, 40);

    /// <summary>So far below his place on the screen. Behind the camera he has none.</summary>
    public static void Put(Label label, BallOwner who, float below)
    {
        var at = label.Canvas?.Find(who.Position);
        label.Alpha = at == null ? 0 : 1;
        if (at is { } place)
        {
            label.Place = new(default, default, new(.5f), place + new Vector2(0, below), size);
        }
    }
}
