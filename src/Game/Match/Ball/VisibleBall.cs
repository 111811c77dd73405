namespace Strikora.Match;

/// <summary>
/// Moves the visible ball, which rolls or flies to a player's feet while the actual ball is there at once. It is larger than
/// its collider, so that it can be seen from afar.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.VisibleBallLateUpdate)]
sealed class VisibleBall : Component
{
    /// <summary>
    /// Movement within a frame, in units, from which the ball has been put somewhere else, so that the visible ball appears
    /// there at once.
    /// </summary>
    const float TeleportDistance = 9;

    /// <summary>
    /// Change of the held ball's position within a frame, in units, from which the visible ball moves there smoothly.
    /// </summary>
    const float MinJumpDistance = .3f;

    /// <summary>Rate per second at which the offset between the actual and the visible ball fades out.</summary>
    const float OffsetFadeRate = 14;

    /// <summary>
    /// Max speed in units per second at which the visible ball catches up with the actual one, about that of a falling ball.
    /// </summary>
    const float MaxCatchUpSpeed = 30;

    /// <summary>
    /// Max speed in units per second of a ball that a goalkeeper lifts, and max factor by which it speeds up from one frame
    /// to the next.
    /// </summary>
    const float MaxLiftSpeed = 18;
    const float MaxSpeedUpFactor = 1.5f;

    const int PhysicsDelayFrames = 2;

    /// <summary>Offset from the centre of the actual ball to that of the visible ball when both lie on the grass.</summary>
    public static readonly Vector3 CentreOffset = new(
        0,
        PitchDimensions.VisibleBallRadius - PitchDimensions.BallRadius,
        0
    );

    public required Transform ball;
    public required PropRenderer renderer;

    readonly FirstTouch firstTouch = new();
    readonly VisibleBallRotation rotation = new();
    BallOwner? owner;

    /// <summary>Whether a goalkeeper has the ball in his hands or is about to touch it.</summary>
    bool isInKeepersHands;

    /// <summary>
    /// Frames until physics moves the ball that a goalkeeper has just kicked or thrown. Until then, only the visible ball
    /// flies.
    /// </summary>
    int framesUntilPhysics;

    Vector3 previousBallPosition;

    /// <summary>Velocity of the free ball in units per second.</summary>
    Vector3 flightVelocity;

    /// <summary>
    /// Position of the actual ball relative to its owner, the last change of that position, and whether that change was
    /// smoothed.
    /// </summary>
    Vector3 offsetFromOwner;
    Vector3 offsetFromOwnerChange;
    bool wasChangeSmoothed;

    Vector3 offsetToVisibleBall;
    Vector3 visiblePosition;

    /// <summary>Whether the visible ball was still on its way to its owner in the previous frame.</summary>
    bool wasArriving;

    /// <summary>
    /// Position of the ball relative to its owner that the owner's animation clips gave in the previous frame.
    /// </summary>
    Vector3 clipOffsetFromOwner;

    /// <summary>
    /// Distance in units that the visible ball moved in the previous frame. A player who gets the ball may only slow it
    /// down.
    /// </summary>
    float lastMoveDistance;

    protected override void OnLateUpdate()
    {
        if (Time.Delta > 0)
        {
            FollowBall();
        }
        rotation.UpdateRotation(visiblePosition + CentreOffset, ball.Rotation);
        Transform.SetPositionAndRotation(visiblePosition + CentreOffset, rotation.Rotation);
        renderer.CastsShadow = visiblePosition.Y < 2 * PitchDimensions.VisibleBallRadius;
    }

    void FollowBall()
    {
        var holder = Ball.Instance is { Parent: not null, Owner: { } player } ? player : null;
        bool isNewOwner = holder is not null && holder != owner;
        bool isPlaced =
            Ball.Instance is { WasPlaced: true }
            || Vector3.Distance(ball.Position, previousBallPosition) > TeleportDistance;
        Ball.Instance?.WasPlaced = false;
        var actualPosition = PositionBesideBody(holder, ball.Position);
        var grasp = ActiveKeeperAnimation;
        if (isPlaced)
        {
            offsetToVisibleBall = Vector3.Zero;
            firstTouch.End();
        }
        else
        {
            AvoidJumpOnOwnerChange(holder, grasp);
        }
        if (framesUntilPhysics > 0)
        {
            // In the first frame the ball moves for only half the time, since the kick happens in the middle of that frame.
            float frameFraction = framesUntilPhysics == PhysicsDelayFrames ? .5f : 1;
            offsetToVisibleBall +=
                Ball.Instance!.Velocity * (Time.Delta * frameFraction) - (ball.Position - previousBallPosition);
            framesUntilPhysics--;
        }
        if (holder is null)
        {
            flightVelocity = Ball.Instance?.Velocity ?? default;
        }
        else
        {
            if (wasArriving && !firstTouch.IsActive)
            {
                offsetFromOwner = clipOffsetFromOwner; // the visible ball has arrived, so its position now comes from the owner's animation clips
            }
            clipOffsetFromOwner = actualPosition - holder.Position;
            SmoothJumps(
                firstTouch.IsActive ? firstTouch.ArrivalPosition - holder.Position : clipOffsetFromOwner,
                isNewOwner || grasp is not null
            );
        }
        float minFraction = 1 - MaxCatchUpSpeed * Time.Delta / MathF.Max(1e-6f, offsetToVisibleBall.Length());
        offsetToVisibleBall *= MathF.Max(minFraction, Maths.Exp(-OffsetFadeRate * Time.Delta));
        wasArriving = firstTouch.IsActive;
        var target =
            grasp?.BallPosition ?? (firstTouch.IsActive ? firstTouch.MoveVisibleBall(actualPosition) : actualPosition);
        var next = target + offsetToVisibleBall;
        if (holder is not null && (grasp is not null || !isNewOwner) && !isPlaced)
        {
            // The owner's clips may move the ball abruptly, so the speed of the visible ball is limited.
            float maxDistance = grasp is null
                ? MathF.Max(MaxCatchUpSpeed * Time.Delta, lastMoveDistance)
                : MathF.Max(MaxLiftSpeed * Time.Delta, lastMoveDistance * MaxSpeedUpFactor);
            next = Maths.MoveTowards(visiblePosition, next, maxDistance);
            offsetToVisibleBall = next - target;
        }
        lastMoveDistance = Vector3.Distance(next, visiblePosition);
        visiblePosition = next;
        isInKeepersHands = grasp is not null;
        owner = holder;
        previousBallPosition = ball.Position;
    }

    /// <summary>Lets the visible ball go on from its present position when the ball gets or loses an owner.</summary>
    void AvoidJumpOnOwnerChange(BallOwner? holder, KeeperBallAnimation? grasp)
    {
        if (grasp is not null)
        {
            firstTouch.End();
            if (!isInKeepersHands)
            {
                // The visible ball starts where it was last seen, for example at the feet of the player who had it.
                offsetToVisibleBall =
                    visiblePosition + (owner is null ? flightVelocity * Time.Delta : Vector3.Zero) - grasp.BallPosition;
            }
        }
        else if (isInKeepersHands)
        {
            offsetToVisibleBall = visiblePosition - previousBallPosition;
            framesUntilPhysics = holder is null && owner is not null ? PhysicsDelayFrames : 0;
        }
        else if (holder is not null)
        {
            if (holder != owner)
            {
                offsetToVisibleBall = Vector3.Zero;
                firstTouch.Begin(holder, visiblePosition, flightVelocity);
            }
        }
        else if (owner is not null || WasLaidOnGround)
        {
            // The ball was kicked, laid down, or pushed away from its owner by somebody's legs.
            offsetToVisibleBall = visiblePosition - ball.Position;
            firstTouch.End();
        }
        else if (framesUntilPhysics == 0)
        {
            FlyOnWhileBallStops();
        }
    }

    /// <summary>Whether the ball was laid down after the whistle had stopped it in the air or in somebody's hands.</summary>
    bool WasLaidOnGround =>
        Ball.Instance is { IsMoving: false } && Vector3.Distance(ball.Position, previousBallPosition) > MinJumpDistance;

    /// <summary>
    /// Animation of the ball in the hands of the goalkeeper who has it or is about to touch it; null for none.
    /// </summary>
    static KeeperBallAnimation? ActiveKeeperAnimation =>
        Ball.Instance is { } ball
        && (ball.Owner ?? ball.PreviousOwner)?.Controller
            is NewBrankarController { BallAnimation: { IsActive: true } grasp }
            ? grasp
            : null;

    /// <summary>
    /// Lets the visible ball fly on while the actual ball stops for a moment, as it does after a kick and when it touches
    /// the grass or a player.
    /// </summary>
    void FlyOnWhileBallStops()
    {
        const float minDistance = .05f;
        const float minAlignment = .97f;
        var velocity = (Ball.Instance?.Velocity ?? default).Flat();
        var missing = velocity * Time.Delta - (ball.Position - previousBallPosition).Flat();
        if (
            missing.Length() > minDistance
            && Vector3.Dot(missing, velocity) > 0
            && Vector3.Dot(velocity.Normalised(), flightVelocity.Flat().Normalised()) > minAlignment
        )
        {
            offsetToVisibleBall += missing;
        }
    }

    /// <summary>
    /// Position of the ball beside the player's visible body, which may rotate later than the player himself.
    /// </summary>
    internal static Vector3 PositionBesideBody(BallOwner? player, Vector3 position) =>
        player?.look.IfAlive()?.Figure is { } figure ? figure.RotateWithBody(position) : position;

    /// <summary>
    /// Smooths the jumps of the held ball that occur because each animation clip has its own position for the ball.
    /// </summary>
    void SmoothJumps(Vector3 newOffset, bool skipsSmoothing)
    {
        var jump = newOffset - offsetFromOwner - offsetFromOwnerChange;
        // Only one frame is smoothed. If the ball then moves on in the same way, that is its new velocity.
        wasChangeSmoothed = !skipsSmoothing && !wasChangeSmoothed && jump.Length() > MinJumpDistance;
        if (wasChangeSmoothed)
        {
            offsetToVisibleBall -= jump;
        }
        else
        {
            offsetFromOwnerChange = skipsSmoothing ? Vector3.Zero : newOffset - offsetFromOwner;
        }
        offsetFromOwner = newOffset;
    }
}
