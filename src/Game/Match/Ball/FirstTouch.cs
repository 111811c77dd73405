namespace Strikora.Match;

/// <summary>
/// Moves the visible ball to the feet or hands of the player who has just got it. A high ball touches his chest or head
/// first.
/// </summary>
sealed class FirstTouch
{
    // Min and max seconds in which the ball gets to the player's feet or hands. A high ball may take longer to fall.
    const float MinSecondsToFeet = .1f;
    const float MaxSecondsToFeet = .32f;

    /// <summary>
    /// Speed in units per second at which the ball leaves the player's chest or head, forwards as well as downwards.
    /// </summary>
    const float SpeedAfterBodyTouch = 4;

    // Min and max seconds in which the ball gets to the player's chest or head.
    const float MinSecondsToBody = .03f;
    const float MaxSecondsToBody = .12f;

    /// <summary>Distance in units at which a ball above the hips passes the centre of the player's trunk.</summary>
    const float TrunkToBallDistance = HighBallReception.TrunkToBallDistance;
    const float HipHeight = 1.5f;
    const float BodyDetourSmoothTime = .05f;

    /// <summary>
    /// Distances in units from the player's trunk at which a ball from behind passes his elbows, and at which it begins to
    /// swerve.
    /// </summary>
    const float ElbowToBallDistance = 1.3f;
    const float SwerveStartDistance = 2.6f;
    const float ElbowDetourSmoothTime = .04f;

    /// <summary>Max height in units at which a player kicks a ball in the air. A higher ball is headed.</summary>
    const float MaxVolleyHeight = 2.3f;

    /// <summary>Seconds in which a foot rises to a ball that the player kicks in the air.</summary>
    const float FootRaiseSeconds = .12f;

    /// <summary>
    /// Max distance in units that a hard ball rolls past the player. If it would roll farther, the player stops it with his
    /// leg.
    /// </summary>
    const float MaxDistancePastPlayer = 1.5f;
    const float LegStopSeconds = .05f;
    const float LegReach = 2;

    NewPlayerController? controller;
    Vector3 visiblePosition;

    /// <summary>Whether the ball is still flying to the player's chest or head.</summary>
    bool isFlyingToBody;

    /// <summary>Whether the player is about to head the ball.</summary>
    bool isAboutToBeHeaded;

    /// <summary>Max speed of the visible ball in units per second: the ball's own speed plus that of the player.</summary>
    float maxSpeed;

    /// <summary>Side on which the ball passes the player: 1 for his right, -1 for his left.</summary>
    float side = 1;

    /// <summary>
    /// Direction of a ball that comes from behind the player, and sideways direction in which it swerves round him. Both are
    /// zero for other balls.
    /// </summary>
    Vector3 directionFromBehind;
    Vector3 swerveDirection;
    Vector3 detourOffset;
    Vector3 detourVelocity;

    // The present part of the ball's path: its start, the velocity there, the fraction (0 to 1) that is done, and its
    // duration in seconds.
    Vector3 pathStart;
    Vector3 startVelocity;
    float progress;
    float pathDurationSeconds;

    float secondsOnPath;

    /// <summary>Whether the player's leg stopped the ball at the start of the present part of its path.</summary>
    bool isStoppedByLeg;

    public bool IsActive => controller != null;

    /// <param name="ballPosition">Position of the visible ball.</param>
    /// <param name="flightVelocity">Velocity in units per second with which the ball came to the player.</param>
    public void Begin(BallOwner owner, Vector3 ballPosition, Vector3 flightVelocity)
    {
        controller = owner.Controller as NewPlayerController;
        if (controller == null)
        {
            return;
        }
        visiblePosition = ballPosition;
        isAboutToBeHeaded = false;
        isFlyingToBody = controller.HighBallReception.TakesBallAt(ballPosition);
        if (isFlyingToBody)
        {
            pathStart = ballPosition - controller.Position;
            progress = 0;
            maxSpeed = flightVelocity.Length() + controller.Velocity.Length();
            pathDurationSeconds =
                Vector3.Distance(ballPosition, controller.HighBallReception.ContactPosition)
                / MathF.Max(1, (flightVelocity - controller.Velocity).Length());
            pathDurationSeconds = Math.Clamp(pathDurationSeconds, MinSecondsToBody, MaxSecondsToBody);
            controller.HighBallReception.SyncTouch(pathDurationSeconds);
        }
        else
        {
            BeginPathToFeet(flightVelocity);
        }
    }

    public void End() => controller = null;

    /// <summary>
    /// Moves the visible ball by one frame and returns its position. The parameter is the position of the actual ball.
    /// </summary>
    public Vector3 MoveVisibleBall(Vector3 actualPosition)
    {
        if (controller == null)
        {
            return actualPosition;
        }
        if (PlayBallInAir())
        {
            return visiblePosition;
        }
        if (isFlyingToBody)
        {
            MoveToBody();
        }
        else
        {
            MoveToFeet(actualPosition);
        }
        return visiblePosition;
    }

    /// <summary>Moves the ball to the player's chest or head, from which it then falls.</summary>
    void MoveToBody()
    {
        progress = MathF.Min(1, progress + Time.Delta / pathDurationSeconds);
        var movement =
            Maths.Lerp(
                controller!.Position + pathStart,
                controller.HighBallReception.ContactPosition - VisibleBall.CentreOffset,
                progress
            ) - visiblePosition;
        float maxDistance = maxSpeed * Time.Delta;
        bool hasArrived = movement.Length() <= maxDistance;
        visiblePosition += Maths.ClampLength(maxDistance, movement);
        if (progress == 1 && hasArrived)
        {
            isFlyingToBody = false;
            BeginPathToFeet(
                controller.Velocity
                    + controller.Transform.Forward * SpeedAfterBodyTouch
                    - new Vector3(0, SpeedAfterBodyTouch, 0)
            );
        }
    }

    void MoveToFeet(Vector3 actualPosition)
    {
        float secondsLeft = (1 - progress) * pathDurationSeconds;
        float hurryFactor = MathF.Max(1, secondsLeft / MathF.Max(Time.Delta, controller!.SecondsToKick - Time.Delta));
        progress = MathF.Min(1, progress + Time.Delta * hurryFactor / pathDurationSeconds);
        // Position that the ball would have without the player. The visible ball moves gradually from there to the player's
        // feet.
        float time = progress * pathDurationSeconds;
        var freePosition = pathStart + startVelocity.Flat() * time * (1 - progress / 2);
        secondsOnPath += Time.Delta;
        if (isStoppedByLeg && secondsOnPath < LegStopSeconds)
        {
            controller.animator.FootReach.Weight = 1;
        }
        float height = pathStart.Y + (startVelocity.Y + Physics.Gravity.Y / 2 * secondsOnPath) * secondsOnPath;
        var goal = Maths.Lerp(ArrivalPosition, actualPosition, progress);
        visiblePosition = Maths.Lerp(freePosition, goal, Maths.SmoothStep(0, 1, progress));
        if (!controller.Player.BallInHands)
        {
            visiblePosition.Y = MathF.Max(goal.Y, height);
            detourOffset =
                directionFromBehind == default
                    ? Maths.SmoothDamp(
                        detourOffset,
                        OffsetPastBody(),
                        ref detourVelocity,
                        BodyDetourSmoothTime,
                        Time.Delta
                    )
                    : Maths.SmoothDamp(
                        detourOffset,
                        OffsetPastElbow(),
                        ref detourVelocity,
                        ElbowDetourSmoothTime,
                        Time.Delta
                    );
            visiblePosition += detourOffset;
        }
        if (progress == 1 && visiblePosition.Y <= goal.Y)
        {
            End();
        }
    }

    /// <summary>
    /// Handles a pass or shot before the ball has come down: the player raises a foot to the ball, or heads it. Returns true
    /// for a header.
    /// </summary>
    bool PlayBallInAir()
    {
        float secondsLeft = controller!.SecondsToKick;
        if (float.IsInfinity(secondsLeft) || controller.Player.IsGoalkeeper)
        {
            if (isAboutToBeHeaded)
            {
                isAboutToBeHeaded = false;
                BeginPathToFeet(controller.Velocity);
            }
            return false;
        }
        if (!isAboutToBeHeaded)
        {
            float fallSpeed = isFlyingToBody ? 0 : startVelocity.Y + Physics.Gravity.Y * secondsOnPath;
            if (visiblePosition.Y + (fallSpeed + Physics.Gravity.Y / 2 * secondsLeft) * secondsLeft <= MaxVolleyHeight)
            {
                controller.animator.FootReach.Weight = Maths.SmoothStep(1, 0, secondsLeft / FootRaiseSeconds);
                return false;
            }
            (isAboutToBeHeaded, isFlyingToBody) = (true, false);
            pathStart = visiblePosition - controller.Position;
            progress = 0;
            pathDurationSeconds = MathF.Max(secondsLeft, Time.Delta);
            controller.HighBallReception.PlayHeader(secondsLeft);
        }
        progress = MathF.Min(1, progress + Time.Delta / pathDurationSeconds);
        visiblePosition = Maths.Lerp(
            controller.Position + pathStart,
            controller.HighBallReception.ContactPosition - VisibleBall.CentreOffset,
            Maths.SmoothStep(0, 1, progress)
        );
        return true;
    }

    /// <summary>Begins the last part of the path, which leads to the player's feet or hands.</summary>
    void BeginPathToFeet(Vector3 velocity)
    {
        velocity.Y = MathF.Min(0, velocity.Y); // the ball doesn't bounce up from the player
        pathStart = visiblePosition;
        startVelocity = velocity;
        detourOffset = detourVelocity = Vector3.Zero;
        ChooseDetourSide(velocity);
        progress = secondsOnPath = 0;
        var distanceLeft = Vector3.Abs(visiblePosition - ArrivalPosition);
        // The ball slows down evenly, so it takes twice as long as at its initial speed.
        float closingSpeed = (velocity - controller!.Velocity).Flat().Length();
        pathDurationSeconds = Math.Clamp(
            2 * distanceLeft.Flat().Length() / MathF.Max(1, closingSpeed),
            MinSecondsToFeet,
            MaxSecondsToFeet
        );
        if (!controller.Player.BallInHands)
        {
            float gravity = -Physics.Gravity.Y;
            float fallSeconds =
                (velocity.Y + MathF.Sqrt(velocity.Y * velocity.Y + 2 * gravity * distanceLeft.Y)) / gravity;
            pathDurationSeconds = MathF.Max(pathDurationSeconds, fallSeconds);
        }
        // Limits the speed, so that not even a hard shot gets past the player.
        var maxStartSpeed = 2 * distanceLeft.Flat().Length() / pathDurationSeconds + controller.Velocity.Length();
        float speedFactor = MathF.Min(1, maxStartSpeed / MathF.Max(1, startVelocity.Flat().Length()));
        startVelocity = new(startVelocity.X * speedFactor, startVelocity.Y, startVelocity.Z * speedFactor);
        StopWithLegIfNeeded();
    }

    /// <summary>Lets the player stop the ball with his leg if it would fly past him and have to come back.</summary>
    void StopWithLegIfNeeded()
    {
        var direction = startVelocity.Flat().Normalised();
        float distanceLeft = MathF.Max(
            Vector3.Dot(ArrivalPosition - visiblePosition, direction),
            Vector3.Dot(controller!.Position - visiblePosition, direction)
        );
        float rollDistance = Vector3.Dot(startVelocity - controller.Velocity, direction) * pathDurationSeconds / 2;
        bool isInReach =
            visiblePosition.Y < MaxVolleyHeight
            && (visiblePosition - controller.Position).Flat().Length() < LegReach
            && !controller.Player.IsGoalkeeper;
        isStoppedByLeg = isInReach && rollDistance - MathF.Max(0, distanceLeft) > MaxDistancePastPlayer;
        if (isStoppedByLeg)
        {
            startVelocity = controller.Velocity with { Y = startVelocity.Y };
        }
    }

    /// <summary>Offset that leads a falling ball past the player's shoulder instead of through his body.</summary>
    Vector3 OffsetPastBody()
    {
        var fromPlayer = Vector3.Transform(
            (visiblePosition - controller!.Position).Flat(),
            Maths.Yaw(-controller.Transform.Angles.Y)
        );
        float minSideDistance =
            MathF.Sqrt(MathF.Max(0, TrunkToBallDistance * TrunkToBallDistance - fromPlayer.Z * fromPlayer.Z))
            * Maths.Clamp01(visiblePosition.Y - HipHeight);
        if (MathF.Abs(fromPlayer.X) >= minSideDistance)
        {
            side = MathF.CopySign(1, fromPlayer.X);
            return Vector3.Zero;
        }
        return controller.Transform.Right * (side * minSideDistance - fromPlayer.X);
    }

    /// <summary>Chooses the side on which a ball from behind passes the player's body on the way to his feet.</summary>
    void ChooseDetourSide(Vector3 velocity)
    {
        var trunk = controller!.HighBallReception.TrunkAt(visiblePosition.Y);
        directionFromBehind = velocity.Flat().Normalised();
        if (
            Vector3.Dot(visiblePosition - trunk, directionFromBehind) > -TrunkToBallDistance
            || Vector3.Dot(ArrivalPosition - trunk, directionFromBehind) < 0
        )
        {
            directionFromBehind = default;
            return;
        }
        swerveDirection = new(directionFromBehind.Z, 0, -directionFromBehind.X);
        if (
            Vector3.Dot(visiblePosition - trunk, swerveDirection)
                + Vector3.Dot(ArrivalPosition - trunk, swerveDirection) / 2
            < 0
        )
        {
            swerveDirection = -swerveDirection;
        }
    }

    Vector3 OffsetPastElbow()
    {
        var fromTrunk = visiblePosition - controller!.HighBallReception.TrunkAt(visiblePosition.Y);
        float along = Vector3.Dot(fromTrunk, directionFromBehind);
        float detourFraction = Maths.Clamp01(
            along < 0
                ? (along + SwerveStartDistance) / (SwerveStartDistance - TrunkToBallDistance / 2)
                : 1 - along / ElbowToBallDistance
        );
        float missingDistance = MathF.Max(0, ElbowToBallDistance - Vector3.Dot(fromTrunk, swerveDirection));
        return swerveDirection
            * (missingDistance * Maths.SmoothStep(0, 1, detourFraction) * Maths.Clamp01(visiblePosition.Y - HipHeight));
    }

    /// <summary>Position at the player's feet or hands at which the ball arrives.</summary>
    public Vector3 ArrivalPosition =>
        VisibleBall.PositionBesideBody(controller!.Player, controller.BallAtFeet.TargetPosition);
}
