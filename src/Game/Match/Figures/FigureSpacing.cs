namespace Strikora.Match;

/// <summary>
/// Keeps the drawn figures of players apart, so that they don't overlap in a duel. Only the figures move aside, never
/// the players themselves. The figure of a player with the ball stays in place, since its foot would miss the ball
/// otherwise.
/// </summary>
sealed class FigureSpacing : Component
{
    /// <summary>
    /// Distance in units that two players who run past each other keep between the centres of their bodies.
    /// </summary>
    const float SidestepDistance = 1.75f;

    /// <summary>Distance in units below which two bodies overlap.</summary>
    const float MinBodyDistance = 1.55f;
    const float MaxFigureOffset = 3;

    /// <summary>Seconds that a player looks ahead for others in the way.</summary>
    const float LookAheadSeconds = .3f;
    const float SidestepSmoothingSeconds = .1f;
    const float ReturnSmoothingSeconds = .2f;
    const float TackleSmoothingSeconds = .035f;
    const float RotationSmoothingSeconds = .05f;

    /// <summary>Max degrees per second by which a drawn figure rotates, together with its player.</summary>
    const float MaxDegreesPerSecond = 480;
    const float MaxSidestepSpeed = 12;
    const float MaxTackleOffsetSpeed = 18;

    /// <summary>Speed in units per second above which a player hasn't run, but was put somewhere else.</summary>
    const float MaxRunningSpeed = 60;
    const float VelocitySmoothingSeconds = .05f;

    /// <summary>
    /// Distance in units between two players above which their bodies can't touch, even if one of them lies on the
    /// ground.
    /// </summary>
    const float MaxTouchDistance = 6;

    /// <summary>
    /// Position on the z axis beyond which a player is in the tunnel. Before a match, a whole team waits there at one point,
    /// out of sight. Keeping those figures apart would push some of them through the tunnel's walls.
    /// </summary>
    const float TunnelZ = PitchDimensions.HalfWidth + 5;

    /// <summary>
    /// Times per frame that overlapping figures are moved apart. Once isn't enough, since a figure may be pushed into
    /// another one.
    /// </summary>
    const int SeparationRounds = 3;

    static readonly List<FigureSpacing> all = [];

    // Has room for all pairs of 22 players, so that play allocates no memory.
    static readonly List<(FigureSpacing One, FigureSpacing Other)> touchingPairs = new(256);
    static readonly int hipsBone = FootballerModel.Clips.Skeleton["hips"];
    static readonly int headBone = FootballerModel.Clips.Skeleton["head"];

    readonly List<FigureSpacing> neighbours = new(32);
    Vector3 offset;
    Vector3 shownOffset;
    Vector3 offsetVelocity;
    Vector3 position;
    Vector3 velocity;

    // Degrees by which a tackler's figure is rotated towards the ball, since the figure is drawn beside the player's
    // position.
    float figureYaw;
    float figureYawSpeed;
    float lastHeading;

    /// <summary>Side of the ball carrier on which the tackler goes for the ball: 1 or -1, or 0 if not chosen yet.</summary>
    float tackleSide;

    // Hips and head relative to the player's position, seen from above. The body is the line between them: a point for
    // a player who stands, longer for one who lies.
    Vector3 hipsOffset;
    Vector3 headOffset;

    public required BallOwner Player { get; init; }
    public required FootballerRenderer FigureRenderer { get; init; }

    protected override void OnEnabled()
    {
        position = Player.Position;
        all.Add(this);
    }

    protected override void OnDisabled() => all.Remove(this);

    /// <summary>The first figure in the list updates all of them, since figures are moved apart in pairs.</summary>
    protected override void OnLateUpdate()
    {
        if (Time.Delta <= 0 || all[0] != this)
        {
            return;
        }
        foreach (var one in all)
        {
            one.UpdateVelocity();
        }
        FindNeighbours();
        foreach (var one in all)
        {
            one.UpdateOffset();
        }
        for (int round = 0; round < SeparationRounds; round++)
        {
            foreach (var (one, other) in touchingPairs)
            {
                Separate(one, other);
            }
        }
        touchingPairs.Clear();
        foreach (var one in all)
        {
            one.ApplyOffset();
        }
    }

    void ApplyOffset()
    {
        // In a crowd, two figures may overlap for a moment rather than jump apart.
        offset =
            shownOffset
            + Maths.ClampLength(
                MaxTackleOffsetSpeed * Time.Delta,
                Maths.ClampLength(MaxFigureOffset, offset) - shownOffset
            );
        shownOffset = offset;
        Transform.LocalPosition = Vector3.Transform(offset, Quaternion.Inverse(Player.Transform.Rotation));
        RotateToBall(VectorFromTackledBall is { } ballToPlayer ? Maths.YawOf(-ballToPlayer - offset) : null);
        FigureRenderer.Transform.LocalRotation = Maths.Yaw(figureYaw);
    }

    /// <summary>Rotates the figure towards the tackled ball, and back afterwards, no faster than a body can turn.</summary>
    void RotateToBall(float? ballYaw)
    {
        float heading = FigureRenderer.Figure?.Heading ?? Player.Transform.Angles.Y;
        float playerDegrees = Maths.DeltaAngle(lastHeading, heading);
        lastHeading = heading;
        if (ballYaw is null && figureYaw == 0)
        {
            return;
        }
        float degreesLeft = Maths.DeltaAngle(heading + figureYaw, ballYaw ?? heading);
        float step = Maths.SmoothDamp(0, degreesLeft, ref figureYawSpeed, RotationSmoothingSeconds, Time.Delta);
        float maxDegrees = MaxDegreesPerSecond * Time.Delta;
        float limitedStep = Math.Clamp(playerDegrees + step, -maxDegrees, maxDegrees) - playerDegrees;
        if (limitedStep != step)
        {
            figureYawSpeed = limitedStep / Time.Delta;
        }
        figureYaw = Maths.DeltaAngle(0, figureYaw + limitedStep);
        if (ballYaw is null && MathF.Abs(figureYaw) + MathF.Abs(figureYawSpeed) < .01f)
        {
            figureYaw = figureYawSpeed = 0;
        }
    }

    TackleLunge? Lunge =>
        Player is SoccerPlayer { Controller: NewPlayerController { TackleLunge: { IsActive: true } lunge } }
            ? lunge
            : null;

    Vector3? VectorFromTackledBall =>
        (Lunge is not null || Player is SoccerPlayer { State: PlayerState.Tackling }) && Ball.Instance is { } ball
            ? (position - ball.Position).Flat()
            : null;

    /// <summary>
    /// Returns the offset that moves a tackler's figure around the ball until it no longer overlaps the ball carrier.
    /// </summary>
    /// <param name="distance">Distance in units from the ball at which the tackler is drawn.</param>
    Vector3 OffsetBesideCarrier(Vector3 ballToTackler, Vector3 ballToCarrier, float distance)
    {
        float carrierDistance = MathF.Max(.1f, ballToCarrier.Length());
        float minDegrees =
            Maths.Acos(
                Math.Clamp(
                    (distance * distance + carrierDistance * carrierDistance - SidestepDistance * SidestepDistance)
                        / (2 * distance * carrierDistance),
                    -1,
                    1
                )
            ) * Maths.ToDegrees;
        if (tackleSide == 0)
        {
            tackleSide = Maths.SignedAngle(ballToCarrier, ballToTackler + offset, Vector3.UnitY) < 0 ? -1 : 1;
        }
        return Maths.SignedAngle(ballToCarrier, ballToTackler, Vector3.UnitY) * tackleSide >= minDegrees
            ? ballToTackler.Normalised() * distance - ballToTackler
            : Vector3.Transform(ballToCarrier / carrierDistance * distance, Maths.Yaw(minDegrees * tackleSide))
                - ballToTackler;
    }

    /// <summary>
    /// Returns the distance from the ball at which a tackler is drawn. It changes to the foot's reach by the time the foot
    /// meets the ball.
    /// </summary>
    static float TacklerToBallDistance(TackleLunge lunge, float currentDistance)
    {
        const float secondsToAdjust = .2f;
        const float beforeContact = .03f; // seconds before the contact at which the tackler is in place
        float secondsLeft = MathF.Max(0, lunge.SecondsToContact - beforeContact);
        return MathF.Max(.1f, Maths.Lerp(lunge.ReachDistance, currentDistance, secondsLeft / secondsToAdjust));
    }

    void UpdateVelocity()
    {
        var currentVelocity = (Player.Position - position).Flat() / Time.Delta;
        position = Player.Position;
        hipsOffset = headOffset = Vector3.Zero;
        neighbours.Clear();
        velocity = Maths.Lerp(currentVelocity, velocity, Maths.Exp(-Time.Delta / VelocitySmoothingSeconds));
        if (currentVelocity.LengthSquared() > MaxRunningSpeed * MaxRunningSpeed)
        {
            velocity = offsetVelocity = offset = shownOffset = Vector3.Zero;
        }
    }

    /// <summary>
    /// Finds for each player the others who will soon be in the way, and the pairs whose bodies may touch already.
    /// </summary>
    static void FindNeighbours()
    {
        for (int i = 0; i < all.Count; i++)
        {
            for (int k = i + 1; k < all.Count; k++)
            {
                var (one, other) = (all[i], all[k]);
                float distance = Vector3.Distance(one.position, other.position);
                if (
                    (one.position.Z > TunnelZ && other.position.Z > TunnelZ)
                    || distance > MaxTouchDistance + LookAheadSeconds * Vector3.Distance(one.velocity, other.velocity)
                )
                {
                    continue;
                }
                one.neighbours.Add(other);
                other.neighbours.Add(one);
                if (distance < MaxTouchDistance)
                {
                    touchingPairs.Add((one, other));
                    one.FindHipsAndHead();
                    other.FindHipsAndHead();
                }
            }
        }
    }

    void FindHipsAndHead()
    {
        if (hipsOffset != Vector3.Zero)
        {
            return;
        }
        var pose = FigureRenderer.Figure!.Pose;
        Span<Vector3> joints = stackalloc Vector3[pose.Rotations.Length];
        Span<Quaternion> rotations = stackalloc Quaternion[joints.Length];
        pose.ComputeJoints(joints, rotations);
        hipsOffset = (FigureRenderer.Transform.ToWorld(joints[hipsBone]) - Transform.Position).Flat();
        headOffset = (FigureRenderer.Transform.ToWorld(joints[headBone]) - Transform.Position).Flat();
    }

    void UpdateOffset()
    {
        var targetOffset = Vector3.Zero;
        if (!Player.HasBall)
        {
            foreach (var other in neighbours)
            {
                if (GetSidestep(other) is var step && step != Vector3.Zero)
                {
                    // If two others are on the same side, one step aside is enough for both.
                    targetOffset += step * MathF.Max(0, 1 - Vector3.Dot(targetOffset, step) / step.LengthSquared());
                }
            }
        }
        targetOffset = Maths.ClampLength(MaxFigureOffset, targetOffset);
        var lunge = Lunge;
        if (VectorFromTackledBall is { } ballToPlayer)
        {
            float distance = lunge is null
                ? ballToPlayer.Length()
                : TacklerToBallDistance(lunge, ballToPlayer.Length());
            targetOffset =
                lunge is { IsSlide: false } && Ball.Instance is { Owner: { } carrier } && carrier != Player
                    ? OffsetBesideCarrier(
                        ballToPlayer,
                        carrier.Position.Flat() - position.Flat() + ballToPlayer,
                        distance
                    )
                    : (ballToPlayer + targetOffset).Normalised() * distance - ballToPlayer;
        }
        else
        {
            tackleSide = 0;
        }
        float seconds =
            lunge is not null ? TackleSmoothingSeconds
            : targetOffset.LengthSquared() < offset.LengthSquared() ? ReturnSmoothingSeconds
            : SidestepSmoothingSeconds;
        offset = Maths.SmoothDamp(
            offset,
            targetOffset,
            ref offsetVelocity,
            seconds,
            Time.Delta,
            lunge is null ? MaxSidestepSpeed : MaxTackleOffsetSpeed
        );
    }

    /// <summary>
    /// Returns the step aside that keeps this figure from running into the other one. It grows as the two get closer.
    /// </summary>
    Vector3 GetSidestep(FigureSpacing other)
    {
        var offsetDifference = offset - other.offset;
        var difference = VectorBetweenBodies(other) - offsetDifference;
        var relativeVelocity = velocity - other.velocity;
        float speedSquared = relativeVelocity.LengthSquared() + .01f;
        float nearing = -Vector3.Dot(difference, relativeVelocity);
        float gap = difference.LengthSquared() - SidestepDistance * SidestepDistance;
        float seconds = 0;
        if (gap > 0)
        {
            float root = nearing * nearing - speedSquared * gap;
            if (nearing <= 0 || root <= 0)
            {
                return Vector3.Zero;
            }
            seconds = (nearing - MathF.Sqrt(root)) / speedSquared;
        }
        float urgency = Math.Clamp(2 * (1 - seconds / LookAheadSeconds), 0, 1);

        // The player steps to the side on which the figure will pass the other one anyway.
        difference += relativeVelocity * Math.Clamp(nearing / speedSquared, 0, LookAheadSeconds);
        var direction = (difference + offsetDifference).Normalised();
        return direction
            * (MathF.Max(0, SidestepDistance - Vector3.Dot(difference, direction)) * urgency * SidestepFraction(other));
    }

    /// <summary>
    /// Fraction (0 to 1) of a sidestep that this player makes, while the other player makes the rest. The faster one makes
    /// more.
    /// </summary>
    float SidestepFraction(FigureSpacing other)
    {
        if (Priority != other.Priority)
        {
            return Priority < other.Priority ? 1 : 0;
        }
        float own = velocity.Length() + 1;
        return own / (own + other.velocity.Length() + 1);
    }

    /// <summary>
    /// Priority of the player: others step aside for the ball carrier first, and then for the player whom the user
    /// controls.
    /// </summary>
    int Priority =>
        Player.HasBall ? 2
        : Player.IsPlayerControlled ? 1
        : 0;

    static void Separate(FigureSpacing one, FigureSpacing other)
    {
        var difference = one.VectorBetweenBodies(other);
        float missingDistance = MinBodyDistance - difference.Length();
        if (missingDistance <= 0)
        {
            return;
        }
        var push = difference.Normalised() * missingDistance;
        float fraction = one.SidestepFraction(other);
        one.offset += push * fraction;
        other.offset -= push * (1 - fraction);
    }

    /// <summary>Returns the shortest vector from the other figure's body to this one's, as they are drawn.</summary>
    Vector3 VectorBetweenBodies(FigureSpacing other)
    {
        var apart = (position + offset - other.position - other.offset).Flat();
        var his = NearestPointOnLine(other.hipsOffset, other.headOffset, apart + (hipsOffset + headOffset) / 2);
        var own = apart + NearestPointOnLine(hipsOffset, headOffset, his - apart);
        return own - NearestPointOnLine(other.hipsOffset, other.headOffset, own);
    }

    static Vector3 NearestPointOnLine(Vector3 start, Vector3 end, Vector3 point)
    {
        var line = end - start;
        float length = line.LengthSquared();
        return length < 1e-6f ? start : start + line * Math.Clamp(Vector3.Dot(point - start, line) / length, 0, 1);
    }
}
