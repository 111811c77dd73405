namespace Strikora.Match;

/// <summary>
/// Draws a figure a little aside when another stands closer than their trunks allow, so that a duel shows two bodies.
/// Only the picture moves, never the player; whoever has the ball stays put, or his foot would miss it.
/// </summary>
sealed class ElbowRoom : Component
{
    const float Room = 2.3f;
    const float MostAside = .8f;
    const float SecondsToGiveWay = .06f;

    static readonly List<ElbowRoom> all = [];

    Vector3 rest;
    Vector3 aside;

    public required BallOwner Player { get; init; }

    protected override void OnWake() => rest = Transform.LocalPosition;

    protected override void OnEnabled() => all.Add(this);

    protected override void OnDisabled() => all.Remove(this);

    protected override void OnLateUpdate()
    {
        aside = Vector3.Lerp(Wanted(), aside, MathF.Exp(-Time.Delta / SecondsToGiveWay));
        Transform.LocalPosition = rest + Vector3.Transform(aside, Quaternion.Inverse(Player.Transform.Rotation));
    }

    Vector3 Wanted()
    {
        var push = Vector3.Zero;
        if (Player.HasBall)
        {
            return push;
        }
        var place = Player.Position;
        foreach (var other in all)
        {
            var apart = (place - other.Player.Position).Flat();
            if (other != this && apart.LengthSquared() < Room * Room)
            {
                float overlap = Room - apart.Length();
                push += apart.Unit() * (other.Player.HasBall ? overlap : overlap / 2);
            }
        }
        return push.Length() > MostAside ? push.Unit() * MostAside : push;
    }
}
