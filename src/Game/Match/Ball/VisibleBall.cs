namespace Strikora.Match;

/// <summary>
/// Moves the visible ball. The actual ball is at a player's feet as soon as he gets it; the visible one rolls or flies
/// there. It is larger than its collider, so that it can be seen from afar.
/// </summary>
[Order(UpdateOrder.Default, UpdateOrder.VisibleBallLateUpdate)]
sealed class VisibleBall : Component
{
    /// <summary>
    /// Distance in units. A ball that moves farther within a frame has been placed, for a set piece for example. The visible
    /// ball then appears there at once.
    /// </summary>
    const float TeleportDistance = 9;

    /// <summary>
    /// Distance in units. If the held ball's position changes by more than this within a frame, the jump is smoothed.
    /// </summary>
    const float MinJumpDistance = .3f;

    /// <summary>Rate per second at which the offset between the actual and the visible ball fades out.</summary>
    const float OffsetFadeRate = 14;

    /// <summary>
    /// Max speed in units per second at which the offset between the actual and the visible ball shrinks, about that of a
    /// falling ball.
    /// </summary>
    const float MaxCatchUpSpeed = 30;

    /// <summary>
    /// Limits for a ball that a goalkeeper's hands move: its speed in units per second when they lift it, and the factor by
    /// which it may speed up within a frame.
    /// </summary>
    const float MaxLiftSpeed = 18;
    const float MaxSpeedUpFactor = 1.5f;

    const int KeeperReleaseFrames = 2;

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
    /// Frames until physics moves the ball that a goalkeeper has just kicked or thrown. The visible ball already moves.
    /// </summary>
    int framesUntilRelease;

    Vector3 previousBallPosition;

    /// <summary>Velocity of the free ball in units per second.</summary>
    Vector3 flightVelocity;

    /// <summary>Position of the actual ball relative to its owner, and the last change of that position.</summary>
    Vector3 offsetFromOwner;
    Vector3 offsetFromOwnerChange;
    bool hasBallJumped;

    Vector3 offsetToVisibleBall;
    Vector3 visiblePosition;

    /// <summary>Whether the visible ball was still on its way to its owner in the previous frame.</summary>
    bool wasArriving;

    /// <summary>
    /// Position of the ball relative to its owner in the previous frame, according to the owner's animation clips.
    /// </summary>
    Vector3 clipOffsetFromOwner;

    /// <summary>
    /// Distance in units that the visible ball moved in the previous frame. It limits the next one, since a player who gets
    /// the ball may only slow it down.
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
            ContinueFromVisiblePosition(holder, grasp);
        }
        if (framesUntilRelease > 0)
        {
            // A kick happens in the middle of a frame, so the ball moves for only half of the first frame.
            float frameFraction = framesUntilRelease == KeeperReleaseFrames ? .5f : 1;
            offsetToVisibleBall +=
                Ball.Instance!.Velocity * (Time.Delta * frameFraction) - (ball.Position - previousBallPosition);
            framesUntilRelease--;
        }
        if (holder is null)
        {
            flightVelocity = Ball.Instance?.Velocity ?? default;
        }
        else
        {
            if (wasArriving && !firstTouch.IsActive)
            {
                offsetFromOwner = clipOffsetFromOwner; // the visible ball has arrived, and from now on the owner's clips place it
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
            // Even if the owner's clips move the ball abruptly, the visible ball only rolls there, or moves with the
            // goalkeeper's hands.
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
    void ContinueFromVisiblePosition(BallOwner? holder, KeeperBallAnimation? grasp)
    {
        if (grasp is not null)
        {
            firstTouch.End();
            if (!isInKeepersHands)
            {
                // The goalkeeper may have taken the ball off somebody's feet, where the actual ball was in another
                // position.
                offsetToVisibleBall =
                    visiblePosition + (owner is null ? flightVelocity * Time.Delta : Vector3.Zero) - grasp.BallPosition;
            }
        }
        else if (isInKeepersHands)
        {
            offsetToVisibleBall = visiblePosition - previousBallPosition;
            framesUntilRelease = holder is null && owner is not null ? KeeperReleaseFrames : 0;
        }
        else if (holder is not null)
        {
            if (holder != owner)
            {
                offsetToVisibleBall = Vector3.Zero;
                firstTouch.Begin(holder, visiblePosition, flightVelocity);
            }
        }
        else if (owner is not null || IsLaidDown)
        {
            // The ball was kicked, laid down, or pushed away from its owner by somebody's legs.
            offsetToVisibleBall = visiblePosition - ball.Position;
            firstTouch.End();
        }
        else if (framesUntilRelease == 0)
        {
            FlyOnWhenHeldUp();
        }
    }

    /// <summary>Whether the ball was laid down after the whistle had stopped it in the air or in somebody's hands.</summary>
    bool IsLaidDown =>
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
    /// Lets the visible ball fly on when physics holds up the actual ball for a moment. That happens just after a kick,
    /// and when the ball touches the grass or brushes a player.
    /// </summary>
    void FlyOnWhenHeldUp()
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
    /// Position of the ball beside the player's visible body. The body may still be rotating to where the player faces,
    /// and the ball at his feet rotates with it.
    /// </summary>
    internal static Vector3 PositionBesideBody(BallOwner? player, Vector3 position) =>
        player?.look.IfAlive()?.Figure is { } figure ? figure.RotateWithBody(position) : position;

    /// <summary>
    /// Smooths the jumps of the held ball that occur because each animation clip has its own position for the ball.
    /// </summary>
    void SmoothJumps(Vector3 newOffset, bool skipsSmoothing)
    {
        var jump = newOffset - offsetFromOwner - offsetFromOwnerChange;
        // Only the first frame of a jump is smoothed. Movement that goes on after that frame is the ball's new
        // velocity.
        hasBallJumped = !skipsSmoothing && !hasBallJumped && jump.Length() > MinJumpDistance;
        if (hasBallJumped)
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
