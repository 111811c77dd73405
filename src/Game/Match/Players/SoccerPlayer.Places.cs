namespace Strikora.Match;

/// <summary>
/// How a player moves while others play the ball. The AI changes his target several times a second, so he follows the
/// average of these targets and doesn't run in circles.
/// </summary>
partial class SoccerPlayer
{
    /// <summary>Seconds over which the player averages the targets that he is given.</summary>
    const float TargetAveragingSeconds = .8f;

    /// <summary>Seconds for which the player stands still before he turns round and runs back.</summary>
    const float SecondsBeforeTurningBack = .8f;

    // Distances in units to the player's target at which he stops, starts to move, and runs at full speed.
    const float StopDistance = 1.6f;
    const float SetOffDistance = 4;
    const float FullSpeedDistance = 15;

    /// <summary>Cosine of the angle (about 45 degrees) up to which a position counts as ahead of the player.</summary>
    const float MinAheadCosine = .7f;

    // Min distances in units that a waiting player keeps from others, such as the carrier, who is the team-mate with the
    // ball.
    const float MinDistanceToMates = 9;
    const float MinDistanceToCarrier = 20;
    const float MinDistanceToOpponents = 8;
    const float MinDistanceToKeeperWithBall = 30;
    const float MinDistanceToLines = 3;

    // Fractions (0 to 1) of full speed: the usual walking speed, and the highest speed that counts as walking.
    const float WalkingSpeedFraction = .2f;
    const float MaxWalkingFraction = .4f;

    Vector3 waitingPosition;
    double lastWaitingPositionTime = double.NegativeInfinity;
    double standingEndTime;

    /// <summary>
    /// The last target to which the player ran, and the time in seconds at which he last changed direction.
    /// </summary>
    Vector3 lastTarget;
    double lastDirectionChangeTime = double.NegativeInfinity;
    float speedFraction = 1;

    /// <summary>
    /// Fraction (0 to 1) of full speed at which the player runs. It is 1 for everybody who is involved with the ball.
    /// </summary>
    public float SpeedFraction =>
        HasBall || IsPasee || IsPlayerControlled || IsFocusing || Match is not { IsPlaying: true } ? 1 : speedFraction;

    void IPlayerActions.KeepPosition(Vector3 position)
    {
        float calm = Maths.Exp(-(float)(Time.Now - lastWaitingPositionTime) / TargetAveragingSeconds);
        waitingPosition = PositionAwayFromOthers(Maths.Lerp(position.WithY(DefaultY), waitingPosition, calm));
        lastWaitingPositionTime = Time.Now;
        var way = waitingPosition - Position;
        float away = way.Length();
        bool moves = Controller.IsMoving;
        float ahead = ParentTeam.FieldSide == FieldSide.Left ? way.X : -way.X;
        bool hurries = (ParentTeam.HasBall ? ahead : -ahead) > SetOffDistance; // players hurry forwards to attack, and back to defend
        bool isOut = MathF.Abs(Position.Z) > PitchDimensions.HalfWidth; // such as a player who has taken a throw-in, and hurries back
        hurries |= isOut || IsTooCloseToCarrier;
        if (moves && !hurries && Vector3.Dot(way, Transform.Forward) < 0)
        {
            standingEndTime = Time.Now + SecondsBeforeTurningBack;
        }
        // A running player doesn't turn aside for a target close by; he stops instead.
        bool runsOn = moves && Vector3.Dot(way.Normalised(), Transform.Forward) > MinAheadCosine;
        if (
            away > (runsOn || hurries ? StopDistance : SetOffDistance)
            && (hurries || Time.Now >= standingEndTime || away > FullSpeedDistance)
        )
        {
            if (!KeepsLastTarget(waitingPosition, isUrgent: false))
            {
                speedFraction = hurries
                    ? 1
                    : Maths.Lerp(WalkingSpeedFraction, 1, Maths.InverseLerp(SetOffDistance, FullSpeedDistance, away));
                MoveAndChangeState(waitingPosition, allowSprint: false);
            }
        }
        else if (moves)
        {
            StopMovement(force: false);
        }
        else
        {
            Controller.TurnTo(Ball.Instance!.Position);
        }
    }

    /// <summary>
    /// Whether the player keeps his last target, since he has just changed direction. Without this, he would keep turning to
    /// and fro.
    /// </summary>
    /// <param name="isUrgent">Whether the player may change direction at once.</param>
    bool KeepsLastTarget(Vector3 target, bool isUrgent)
    {
        const float farFromBall = 20;
        const float farSeconds = 1;
        const float nearSeconds = .4f;
        var direction = (target - Position).Flat().Normalised();
        var lastDirection = Controller.IsMoving ? (lastTarget - Position).Flat().Normalised() : Transform.Forward;
        if (!HasBall && Vector3.Dot(direction, lastDirection) < MinAheadCosine)
        {
            bool isFar = Vector3.Distance(Position, TeamTactics.PredictBallPosition(Ball.Instance!)) > farFromBall;
            if (
                Controller.IsMoving
                && !isUrgent
                && Time.Now - lastDirectionChangeTime < (isFar ? farSeconds : nearSeconds)
            )
            {
                return true;
            }
            lastDirectionChangeTime = Time.Now;
        }
        lastTarget = target;
        return false;
    }

    bool IsTooCloseToCarrier =>
        Ball.Instance!.Owner is SoccerPlayer carrier
        && carrier.ParentTeam == ParentTeam
        && (carrier.Position - Position).LengthSquared() < MinDistanceToCarrier * MinDistanceToCarrier;

    /// <summary>The nearest position at which the player is in nobody's way.</summary>
    Vector3 PositionAwayFromOthers(Vector3 position)
    {
        foreach (var mate in ParentTeam.Players)
        {
            if (mate is not null && mate != this)
            {
                position = KeepDistance(
                    position,
                    mate.SpeedFraction < 1 ? mate.waitingPosition : mate.Position,
                    mate.HasBall ? MinDistanceToCarrier : MinDistanceToMates
                );
            }
        }
        foreach (var opponent in Match!.OtherTeam(ParentTeam).Players)
        {
            if (opponent is not null)
            {
                position = KeepDistance(
                    position,
                    opponent.Position,
                    opponent.BallInHands ? MinDistanceToKeeperWithBall : MinDistanceToOpponents
                );
            }
        }
        var corner = new Vector3(
            PitchDimensions.HalfLength - MinDistanceToLines,
            DefaultY,
            PitchDimensions.HalfWidth - MinDistanceToLines
        );
        return Vector3.Clamp(position, -corner, corner);
    }

    static Vector3 KeepDistance(Vector3 position, Vector3 other, float minDistance)
    {
        var fromOther = position - other;
        return fromOther.LengthSquared() < minDistance * minDistance
            ? other + fromOther.Normalised() * minDistance
            : position;
    }

    void IPlayerActions.TurnTowards(Vector3 position)
    {
        if (!Controller.IsMoving)
        {
            Controller.TurnTo(position);
        }
    }
}
