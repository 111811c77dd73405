namespace Strikora.Control;

/// <summary>
/// The run to a pass. It leads to where the ball comes down, and ends when somebody has it or the stick insists on another
/// way.
/// </summary>
sealed class PassRun(NewPlayerController man)
{
    /// <summary>Seconds for which he keeps running to the pass although the stick points elsewhere.</summary>
    const float Patience = .8f;

    /// <summary>The cosine within which the stick counts as unchanged since the pass.</summary>
    const float SameDirection = .7f;

    /// <summary>Squared: so near to where the ball comes down he waits for it.</summary>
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

    /// <summary>A stick still held as it was for the pass is ignored; one that keeps pointing elsewhere is obeyed.</summary>
    public bool GivesWayTo(Vector3 stick)
    {
        bool isHeld = Time.Frame - lastPush <= 2;
        lastPush = Time.Frame;
        stickAtPass = isHeld ? stickAtPass ?? stick : Vector3.Zero;
        steeringAway = Vector3.Dot(stick, stickAtPass.Value) > SameDirection ? 0 : steeringAway + Time.Delta;
        return steeringAway >= Patience;
    }

    /// <summary>He was where the ball came down, and it has bounced past him, or he has run past it.</summary>
    public bool HasMissed(Ball ball) =>
        IsOn && (ball.CanBeFocused || (ball.Target - man.Position).Flat().LengthSquared() > IsThere);

    /// <summary>The share of his pace at which he gets to where a high ball comes down. If he is early he slows down, or he would run past it.</summary>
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
