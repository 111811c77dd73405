namespace Strikora.Control;

/// <summary>
/// A player's run to a pass. It leads to where the ball comes down, and ends when somebody has the ball or the user's
/// stick keeps pointing elsewhere.
/// </summary>
sealed class PassRun(NewPlayerController man)
{
    /// <summary>Seconds for which the player keeps running to the pass although the stick points elsewhere.</summary>
    const float Patience = .8f;

    /// <summary>Cosine between two directions of the stick above which they count as the same.</summary>
    const float SameDirection = .7f;

    /// <summary>Squared distance from where the ball comes down within which the player waits for it.</summary>
    const float IsThere = 2.25f;

    /// <summary>The stick's direction at the pass; zero once it has been released.</summary>
    Vector3? stickAtPass;
    long lastPush;
    float steeringAway;

    public bool IsOn { get; private set; }

    public void Begin()
    {
        if (IsOn)
        {
            return;
        }
        IsOn = true;
        stickAtPass = null;
        lastPush = Time.Frame;
        steeringAway = 0;
    }

    public void End() => IsOn = false;

    /// <summary>
    /// Whether the player obeys the stick and gives up the pass. He ignores a stick that is still held as it was for
    /// the pass.
    /// </summary>
    public bool GivesWayTo(Vector3 stick)
    {
        bool isHeld = Time.Frame - lastPush <= 2;
        lastPush = Time.Frame;
        stickAtPass = isHeld ? stickAtPass ?? stick : Vector3.Zero;
        steeringAway = Vector3.Dot(stick, stickAtPass.Value) > SameDirection ? 0 : steeringAway + Time.Delta;
        return steeringAway >= Patience;
    }

    /// <summary>
    /// Whether the ball has bounced past the player, or he has run past the point where it comes down.
    /// </summary>
    public bool HasMissed(Ball ball) =>
        IsOn && (ball.CanBeFocused || (ball.Target - man.Position).Flat().LengthSquared() > IsThere);

    /// <summary>
    /// Returns the fraction of his speed at which the player runs to a high ball. If he is early he slows down, so that
    /// he doesn't run past it.
    /// </summary>
    public float UnderHighBall()
    {
        const float brakes = 4;
        const float least = .2f;
        const float inTime = .25f;
        if (!IsOn || Ball.Instance is not { IsMoving: true, CanBeFocused: false } ball)
        {
            return 1;
        }
        float left = (ball.Target - man.Position).Flat().Length();
        bool isEarly = ball.SecondsTo(ball.Target) > left / Sheet.RunningPace + inTime;
        return isEarly ? Math.Clamp(left / brakes, least, 1) : 1;
    }
}
