namespace Strikora.Match;

/// <summary>The way that the seen ball takes to the feet of whoever has just got it, by his chest or his head if it comes high.</summary>
sealed class FirstTouch
{
    /// <summary>Seconds in which it rolls to his feet. Out of the air it takes as long as it falls.</summary>
    const float RollsIn = .22f;

    /// <summary>Units a second downwards with which it leaves whatever has stopped it.</summary>
    const float Cushioned = 4;

    /// <summary>Seconds after which it is down, when he is about to play it.</summary>
    const float Hurried = .14f;

    // Seconds in which it gets to his chest or head.
    const float Soonest = .03f;
    const float Latest = .12f;

    /// <summary>From the middle of his trunk to that of a ball that touches it; and from where on it has to pass him.</summary>
    const float Trunk = .95f;
    const float Hips = 1.5f;

    NewPlayerController? man;

    /// <summary>Where it began, from him, and later from his feet.</summary>
    Vector3 from;

    /// <summary>The share of its way that is done, and the seconds that all of it takes.</summary>
    float done;
    float seconds;
    bool isAtBody;
    bool passesBody;

    /// <summary>On which side it passes him: 1 is his right.</summary>
    float side;
    Vector3 seen;

    public bool IsOn => man != null;

    /// <param name="pace">How fast the ball came to him, in units a second.</param>
    public void Begin(BallOwner owner, Vector3 ball, float pace)
    {
        man = owner.BallInHands ? null : owner.Controller as NewPlayerController;
        seen = ball;
        side = 0;
        passesBody = !man?.HighBall.IsOn ?? false;
        if (man == null)
        {
            return;
        }
        if (man.HighBall.IsOn)
        {
            isAtBody = false;
            from = ball - man.Position;
            done = 0;
            seconds = Math.Clamp(Vector3.Distance(ball, man.HighBall.Contact) / MathF.Max(1, pace), Soonest, Latest);
            man.HighBall.Expect(seconds);
        }
        else
        {
            LeaveBody();
        }
    }

    public void End() => man = null;

    /// <summary>Where the ball is seen now, which is there for the game.</summary>
    public Vector3 Follow(Vector3 there, Vector3 raise)
    {
        if (!isAtBody)
        {
            done = MathF.Min(1, done + Time.Delta / seconds);
            seen = Vector3.Lerp(man!.Position + from, man.HighBall.Contact - raise, done);
            if (done == 1)
            {
                LeaveBody();
            }
            return seen;
        }
        float haste = man!.Player.IsLocked ? MathF.Max(1, (1 - done) * seconds / Hurried) : 1;
        done = MathF.Min(1, done + Time.Delta * haste / seconds);
        float time = done * seconds;
        float height = from.Y - (Cushioned - Physics.Gravity.Y / 2 * time) * time;
        var way = from * (1 - done) * (1 - done);
        seen = Vector3.Lerp(Feet, there, done) + way with { Y = MathF.Max(0, height) };
        if (passesBody)
        {
            seen += PastBody();
        }
        if (done == 1)
        {
            End();
        }
        return seen;
    }

    /// <summary>What comes from behind goes by his shoulder, not through him.</summary>
    Vector3 PastBody()
    {
        var way = Vector3.Transform((seen - man!.Position).Flat(), Maths.Yaw(-man.Transform.Angles.Y));
        float least = MathF.Sqrt(MathF.Max(0, Trunk * Trunk - way.Z * way.Z)) * Maths.Clamp01(seen.Y - Hips);
        side = side == 0 ? MathF.CopySign(1, way.X) : side;
        return man.Transform.Right * (side * MathF.Max(0, least - side * way.X));
    }

    void LeaveBody()
    {
        float gravity = -Physics.Gravity.Y;
        isAtBody = true;
        from = seen - Feet;
        done = 0;
        float falls = MathF.Sqrt(Cushioned * Cushioned + 2 * gravity * MathF.Max(0, from.Y)) - Cushioned;
        seconds = MathF.Max(RollsIn, falls / gravity);
    }

    Vector3 Feet => BallLook.BesideBody(man!.Player, man.BallAtFeet.Goal);
}
