using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// Animates the visible ball on its way into a goalkeeper's hands, or off them. For the rules, he has the ball as soon as it
/// is within his reach, but the visible ball flies on until it meets his hands.
/// </summary>
sealed class KeeperBallAnimation(NewBrankarController keeper)
{
    /// <summary>
    /// Distance in units by which the goalkeeper's hands can leave their position in the clip to meet the ball.
    /// </summary>
    const float MaxHandOffset = 3;

    /// <summary>
    /// Distance in units from the hands within which a parried ball touches the palms. A ball farther away is kept in
    /// front of the body, so that it doesn't pass through the arms.
    /// </summary>
    const float PalmDistance = 1;

    /// <summary>
    /// Max distance in units between hands and ball at which a catch is shown. From farther away, the game has put the ball
    /// into the hands without a save.
    /// </summary>
    const float MaxCatchDistance = 8;

    /// <summary>
    /// Speed in units per second above which a ball flies into the hands. The goalkeeper reaches out for a slower one.
    /// </summary>
    const float MinFlightSpeed = 12;

    // Seconds until the hands meet the ball: the most for a fast ball, the least and the most for a slow one.
    const float MaxFlightSeconds = .15f;
    const float MinFetchSeconds = .12f;
    const float MaxFetchSeconds = .2f;

    /// <summary>Fraction of its speed with which the ball pushes the hands back.</summary>
    const float HandPushFraction = .15f;
    const float BallSettlingSeconds = .09f;

    /// <summary>Seconds until the hands reach a ball that has hit the body.</summary>
    const float SecondsToGatherBall = .13f;

    /// <summary>
    /// If the arms are too short, the ball covers this fraction of its distance to the hands in each frame.
    /// </summary>
    const float GapFractionClosedPerFrame = .5f;

    /// <summary>Max speed in units per second at which the ball slides towards hands that can't reach it.</summary>
    const float MaxBallSpeedToHands = 15;

    /// <summary>Distance in units from the centre of the body to the centre of a ball that touches it.</summary>
    const float BodyToBallDistance = HighBallReception.TrunkToBallDistance;

    bool isBallApproaching;
    bool isBallDropped;
    bool isBallSlow;

    /// <summary>Whether the ball passes the hands and hits the body.</summary>
    bool hitsBody;

    /// <summary>
    /// Whether the visible ball stays in front of the goalkeeper's body, so that it doesn't pass through him.
    /// </summary>
    bool staysBeforeBody;

    /// <summary>Where the ball has hit the body, relative to the goalkeeper's position.</summary>
    Vector3 bodyContactOffset;

    float secondsToHandContact;

    Vector3 velocity;

    /// <summary>Offset of the visible ball from its position in the goalkeeper's clip.</summary>
    Vector3 clipOffset;
    Vector3 clipOffsetVelocity;

    /// <summary>Whether the ball is in the goalkeeper's hands or about to touch him.</summary>
    public bool IsActive => IsBallHeld || IsBallParried;

    bool IsBallHeld { get; set; }

    /// <summary>Whether the ball will bounce off the goalkeeper.</summary>
    bool IsBallParried { get; set; }

    /// <summary>Position of the visible ball's centre.</summary>
    public Vector3 BallPosition { get; private set; }

    /// <summary>Called when the ball is within the goalkeeper's reach, but he can't hold it.</summary>
    public void Parry(Animator figure)
    {
        IsBallParried = true;
        BeginContact(figure);
    }

    /// <summary>Moves the visible ball and the hands on by one frame.</summary>
    public void UpdateBall(Animator figure)
    {
        bool holds = keeper is { HasBall: true, Player.BallInHands: true };
        if (holds && !IsBallHeld)
        {
            IsBallParried = false;
            BeginContact(figure);
        }
        IsBallHeld = holds;
        IsBallParried = IsBallParried && (isBallApproaching || RollOffArms(figure));
        if (IsActive && isBallApproaching)
        {
            ApproachHands(figure);
        }
        else if (IsBallHeld)
        {
            isBallDropped |= !figure.HasProp;
            if (isBallDropped)
            {
                DropBall();
            }
            else
            {
                HoldBall(figure);
            }
        }
        else if (!IsBallParried)
        {
            TrackBall();
            keeper.Dive.MoveHandsToBall(figure, velocity.Normalised());
        }
    }

    /// <summary>
    /// Moves the held ball to its position in the goalkeeper's clip. A ball that has hit the body first waits there for the
    /// hands.
    /// </summary>
    void HoldBall(Animator figure)
    {
        var hands = BallPositionInClip(figure);
        if (secondsToHandContact > 0)
        {
            secondsToHandContact -= Time.Delta;
            clipOffset = keeper.Position + bodyContactOffset - hands;
        }
        else
        {
            clipOffset = Maths.SmoothDamp(
                clipOffset,
                Vector3.Zero,
                ref clipOffsetVelocity,
                BallSettlingSeconds,
                Time.Delta
            );
            var lacks =
                Vector3.Transform(figure.HandReach.UnreachedOffset, keeper.Transform.Rotation)
                * PitchDimensions.UnitsPerMetre;
            clipOffset -= Maths.ClampLength(MaxBallSpeedToHands * Time.Delta, lacks * GapFractionClosedPerFrame);
        }
        BallPosition = hands + clipOffset;
        if (hitsBody)
        {
            // On its way to the hands, the ball moves along the body, not through it.
            float inside = BodyToBallDistance - Vector3.Dot(BallPosition - keeper.Position, keeper.Transform.Forward);
            BallPosition += keeper.Transform.Forward * (MathF.Max(0, inside) * Maths.Clamp01(clipOffset.Length()));
        }
        keeper.Dive.MoveHandsBy(figure, BallPosition - hands, secondsToHandContact);
    }

    /// <summary>
    /// Rolls a ball that goes past the goalkeeper along his arms. Returns false once it has left his fingertips.
    /// </summary>
    bool RollOffArms(Animator figure)
    {
        if (!staysBeforeBody || Ball.Instance is not { HasOwner: false } ball)
        {
            return false;
        }
        var ahead = keeper.Transform.Forward;
        var hands = BallPositionInClip(figure);
        var side = keeper.Transform.Right * MathF.Sign(Vector3.Dot(ball.Velocity, keeper.Transform.Right));
        bool goesBehind = Vector3.Dot(ball.Velocity, ahead) < 0;
        if (!goesBehind || Vector3.Dot(hands - BallPosition, side) < -PitchDimensions.VisibleBallRadius)
        {
            return false;
        }
        BallPosition += ball.Velocity * Time.Delta;
        BallPosition += ahead * MathF.Max(0, BodyToBallDistance - Vector3.Dot(BallPosition - keeper.Position, ahead));
        keeper.Dive.MoveHandsBy(figure, BallPosition - hands, 0);
        return true;
    }

    /// <summary>
    /// Lets the ball fall, because the goalkeeper needs his hands for something else, such as a celebration.
    /// </summary>
    void DropBall()
    {
        const float bounce = .55f;
        velocity.Y += Physics.Gravity.Y * Time.Delta;
        BallPosition += velocity * Time.Delta;
        if (BallPosition.Y < PitchDimensions.BallRadius)
        {
            BallPosition = BallPosition with { Y = PitchDimensions.BallRadius };
            velocity.Y *= -bounce;
        }
    }

    Vector3 BallPositionInClip(Animator figure) => figure.RotateWithBody(keeper.BallAtFeet.TargetPosition);

    /// <summary>Notes the ball's position and velocity while it isn't clear yet who gets it.</summary>
    void TrackBall()
    {
        if (Ball.Instance is { } ball)
        {
            velocity = (ball.Position - BallPosition) / Time.Delta;
            BallPosition = ball.Position;
        }
    }

    void BeginContact(Animator figure)
    {
        var way = BallPositionInClip(figure) - BallPosition;
        clipOffset = clipOffsetVelocity = Vector3.Zero;
        isBallDropped = false;
        isBallApproaching = way.Length() < MaxCatchDistance;
        if (!isBallApproaching)
        {
            secondsToHandContact = 0;
            velocity = Vector3.Zero;
            staysBeforeBody = false;
            return;
        }
        isBallSlow = !IsBallParried && velocity.Length() < MinFlightSpeed;
        float beside = (way - ComponentAlongFlight(way)).Length();
        hitsBody = !isBallSlow && beside > MaxHandOffset;
        staysBeforeBody = hitsBody || (IsBallParried && beside > PalmDistance);
        secondsToHandContact =
            keeper.Dive.SecondsToContact > 0
                ? keeper.Dive.SecondsToContact
                : Math.Clamp(2 * way.Length() / MathF.Max(1, velocity.Length()), MinFetchSeconds, MaxFetchSeconds);
    }

    /// <summary>Returns the part of a vector that points in the ball's direction.</summary>
    Vector3 ComponentAlongFlight(Vector3 vector) => velocity.Normalised() * Vector3.Dot(vector, velocity.Normalised());

    void ApproachHands(Animator figure)
    {
        var hands = BallPositionInClip(figure);
        if (!isBallSlow)
        {
            var ahead = staysBeforeBody ? keeper.Transform.Forward : velocity.Normalised();
            var way = (staysBeforeBody ? keeper.Position + ahead * BodyToBallDistance : hands) - BallPosition;
            float closing = Vector3.Dot(velocity, ahead);
            secondsToHandContact =
                MathF.Abs(closing) > 1 ? Math.Clamp(Vector3.Dot(way, ahead) / closing, 0, MaxFlightSeconds) : 0;
        }
        float step = MathF.Min(secondsToHandContact, Time.Delta);
        var meeting = BallPosition + velocity * (isBallSlow ? secondsToHandContact / 2 : secondsToHandContact);
        if (!hitsBody)
        {
            meeting = hands + Maths.ClampLength(MaxHandOffset, meeting - hands);
            keeper.Dive.MoveHandsBy(figure, meeting - hands, secondsToHandContact - step);
        }
        if (secondsToHandContact <= Time.Delta)
        {
            BallPosition = meeting;
            clipOffset = meeting - hands;
            clipOffsetVelocity = isBallSlow || hitsBody ? Vector3.Zero : velocity * HandPushFraction;
            velocity = Vector3.Zero;
            isBallApproaching = false;
            bodyContactOffset = meeting - keeper.Position;
            secondsToHandContact = hitsBody ? SecondsToGatherBall : 0;
            return;
        }
        if (isBallSlow)
        {
            // The ball slows down evenly, so that it rests where the goalkeeper takes it.
            velocity +=
                (6 * (meeting - BallPosition) / secondsToHandContact - 4 * velocity) / secondsToHandContact * step;
            BallPosition += velocity * step;
        }
        else
        {
            BallPosition += (meeting - BallPosition) * (step / secondsToHandContact);
        }
        secondsToHandContact -= step;
    }
}
