namespace Strikora.Control;

/// <summary>
/// A player's run to a pass. It leads to where the ball comes down, and ends when somebody has the ball or the user's
/// stick keeps pointing elsewhere.
/// </summary>
sealed class RunToPass(NewPlayerController controller)
{
    /// <summary>Seconds for which the player keeps running to the pass although the stick points elsewhere.</summary>
    const float StickIgnoredSeconds = .8f;

    /// <summary>Cosine between two directions of the stick above which they count as the same.</summary>
    const float SameDirectionCosine = .7f;

    /// <summary>Squared distance from where the ball comes down within which the player waits for it.</summary>
    const float ArrivalDistanceSquared = 2.25f;

    /// <summary>The stick's direction when the pass was played; zero once the stick has been released.</summary>
    Vector3? stickAtPass;
    long lastPushFrame;
    float secondsSteeredAway;

    public bool IsActive { get; private set; }

    public void Begin()
    {
        if (IsActive)
        {
            return;
        }
        IsActive = true;
        stickAtPass = null;
        lastPushFrame = Time.Frame;
        secondsSteeredAway = 0;
    }

    public void End() => IsActive = false;

    /// <summary>
    /// Whether the player obeys the stick and gives up the pass. He doesn't while the user still holds the stick as when the
    /// pass was played.
    /// </summary>
    public bool ObeysStick(Vector3 stick)
    {
        bool isHeld = Time.Frame - lastPushFrame <= 2;
        lastPushFrame = Time.Frame;
        stickAtPass = isHeld ? stickAtPass ?? stick : Vector3.Zero;
        secondsSteeredAway =
            Vector3.Dot(stick, stickAtPass.Value) > SameDirectionCosine ? 0 : secondsSteeredAway + Time.Delta;
        return secondsSteeredAway >= StickIgnoredSeconds;
    }

    /// <summary>Whether the ball has bounced past the player, or he has run past the point where it comes down.</summary>
    public bool HasMissed(Ball ball) =>
        IsActive
        && (ball.CanBeFocused || (ball.Target - controller.Position).Flat().LengthSquared() > ArrivalDistanceSquared);

    /// <summary>
    /// Returns the fraction of his speed at which the player runs to a high ball. If he is early he slows down, so that
    /// he doesn't run past it.
    /// </summary>
    public float HighBallSpeedFraction()
    {
        const float brakes = 4;
        const float least = .2f;
        const float inTime = .25f;
        if (!IsActive || Ball.Instance is not { IsMoving: true, CanBeFocused: false } ball)
        {
            return 1;
        }
        float left = (ball.Target - controller.Position).Flat().Length();
        bool isEarly = ball.SecondsToReach(ball.Target) > left / PitchDimensions.RunningSpeed + inTime;
        return isEarly ? Math.Clamp(left / brakes, least, 1) : 1;
    }
}
