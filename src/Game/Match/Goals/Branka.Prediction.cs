namespace Strikora.Match;

/// <summary>Predicts where and when a kick passes the goalkeeper, and whether it goes into the goal.</summary>
partial class Branka
{
    const int MaxFlightSteps = 1000;
    const float StoppedSpeedSquared = .025f;
    const float MinBounceSpeed = .5f;

    // Friction coefficient of the grass, and fraction of its speed that a rolling ball loses per second.
    const float GrassFriction = .3f;
    const float RollingDrag = .7f;

    const float RightGoalMaxSaveX = 99.12f;
    const float LeftGoalMinSaveX = -99.15f;

    TrajectoryQuery? trajectoryQuery;

    /// <summary>Records where a predicted flight passes the goalkeeper, and whether it crosses the goal line.</summary>
    struct PredictedCrossings(Branka goal, Vector3 kickPosition, Vector3? keeperCrossing)
    {
        readonly float keeperDistanceSquared = keeperCrossing is { } k ? (k - kickPosition).Flat().LengthSquared() : 0;
        public Vector3 KeeperContactPosition;
        public float SecondsToKeeper;
        public bool CrossesGoalLine;
        public bool IsGoal;
        bool hasPassedKeeper;

        /// <summary>Follows the flight for one step. Returns true once the ball has reached the goal line.</summary>
        public bool FollowStep(Vector3 lastPosition, Vector3 nextPosition, float dt)
        {
            if (goal.IsGoalX(nextPosition))
            {
                EndFlightAt(lastPosition);
                CrossesGoalLine = true;
                IsGoal = goal.IsGoal(lastPosition);
                return true;
            }
            if (keeperCrossing is not { } point)
            {
                return false;
            }
            if ((nextPosition - kickPosition).Flat().LengthSquared() < keeperDistanceSquared)
            {
                SecondsToKeeper += dt;
            }
            else if (!hasPassedKeeper)
            {
                hasPassedKeeper = true;
                var across = goal.fieldSide == FieldSide.Right ? -Vector3.UnitX : Vector3.UnitX;
                KeeperContactPosition = FootballMath.LinePlaneIntersection(
                    out var hit,
                    lastPosition,
                    nextPosition - lastPosition,
                    across,
                    point
                )
                    ? hit
                    : nextPosition;
            }
            return false;
        }

        /// <summary>
        /// Ends the predicted flight. If the ball hasn't passed the goalkeeper by then, he can take it at the given
        /// position.
        /// </summary>
        public void EndFlightAt(Vector3 position)
        {
            if (keeperCrossing != null && !hasPassedKeeper)
            {
                KeeperContactPosition = position;
            }
        }
    }

    /// <summary>
    /// Predicts a kick's flight, and returns whether the ball goes into the goal. Cez bránu: whether it crosses the
    /// goal line at all.
    /// </summary>
    public bool PredictTrajectory(
        Vector3 position,
        Vector3 velocity,
        float angle,
        out Vector3 hitPos,
        out float totalTime,
        out bool cezBranu
    )
    {
        var crossings = StartPrediction(position, velocity);
        float dt = Time.FixedStepSeconds;
        float speedKept = 1 - dt * ((ball.IfAlive() ?? Ball.Instance)?.Movement.DragKoef ?? 0);
        var gravityPerStep = Physics.Gravity * dt;
        for (int i = 0; i < MaxFlightSteps; i++)
        {
            velocity = velocity * speedKept + gravityPerStep;
            var next = position + velocity * dt;
            if (velocity.Flat().LengthSquared() < StoppedSpeedSquared)
            {
                crossings.EndFlightAt(next);
                break;
            }
            if (next.Y < Core.BallZeroY)
            {
                bool rolls = MathF.Abs(velocity.Y) < MinBounceSpeed;
                next = rolls ? next.WithY(Core.BallZeroY) : FootballMath.PriesecnikY(position, next, Core.BallZeroY);
                velocity = rolls ? VelocityAfterRolling(velocity, dt) : VelocityAfterBounce(velocity);
            }
            if (crossings.FollowStep(position, next, dt))
            {
                break;
            }
            position = next;
        }
        return ReadPrediction(crossings, out hitPos, out totalTime, out cezBranu);
    }

    static Vector3 VelocityAfterBounce(Vector3 velocity)
    {
        const float Rebound = .5f;
        const float MostLostToSpin = 2f / 7;
        float speed = velocity.Flat().Length();
        float lost = MathF.Min(GrassFriction * (1 + Rebound) * MathF.Abs(velocity.Y), speed * MostLostToSpin);
        return (velocity.Flat().Normalised() * (speed - lost)).WithY(-velocity.Y * Rebound);
    }

    static Vector3 VelocityAfterRolling(Vector3 velocity, float dt)
    {
        float speed = velocity.Flat().Length();
        float braking = MathF.Min(GrassFriction * -Physics.Gravity.Y, RollingDrag * speed);
        return velocity.Flat().Normalised() * (speed - (braking * dt));
    }

    /// <summary>Predicts a penalty from recorded flights, and returns whether the ball goes into the goal.</summary>
    /// <param name="angle">Elevation in radians.</param>
    public bool PredictTrajectoryByData(
        Vector3 position,
        Vector3 velocity,
        float angle,
        float shotPower,
        out Vector3 hitPos,
        out float totalTime,
        out bool cezBranu
    )
    {
        trajectoryQuery ??= new();
        (ball.IfAlive() ?? Ball.Instance)?.TrajectoryData?.QueryData(
            angle * Maths.ToDegrees,
            Math.Clamp(shotPower, .1f, 1),
            ref trajectoryQuery
        );
        if (!trajectoryQuery.IsUsable)
        {
            return PredictTrajectory(position, velocity, angle, out hitPos, out totalTime, out cezBranu);
        }

        var crossings = StartPrediction(position, velocity);
        var start = position;
        var direction = velocity.Flat().Normalised();
        float dt = Time.FixedStepSeconds;
        for (
            float t = dt;
            trajectoryQuery.QueryX(t, out float distance) && trajectoryQuery.QueryY(t, out float height);
            t += dt
        )
        {
            var next = (start + direction * distance).WithY(height);
            if (crossings.FollowStep(position, next, dt))
            {
                break;
            }
            position = next;
        }
        return ReadPrediction(crossings, out hitPos, out totalTime, out cezBranu);
    }

    PredictedCrossings StartPrediction(Vector3 position, Vector3 velocity) =>
        new(this, position, IntersectWithGoalkeeper(out var keeper, position, velocity) ? keeper : null);

    bool ReadPrediction(in PredictedCrossings crossings, out Vector3 hitPos, out float totalTime, out bool cezBranu)
    {
        hitPos = crossings.KeeperContactPosition;
        totalTime = crossings.SecondsToKeeper;
        cezBranu = crossings.CrossesGoalLine;
        hitPos.X =
            fieldSide == FieldSide.Right
                ? MathF.Min(hitPos.X, RightGoalMaxSaveX)
                : MathF.Max(hitPos.X, LeftGoalMinSaveX);
        return crossings.IsGoal;
    }

    /// <summary>
    /// Finds the point where the kick's path, seen from above, crosses the line on which the goalkeeper moves.
    /// </summary>
    /// <param name="zaciatok">Začiatok: where the kick begins.</param>
    public bool IntersectWithGoalkeeper(out Vector3 intersection, Vector3 zaciatok, Vector3 velocityStrely)
    {
        intersection = Vector3.Zero;
        if (Brankar is not { } keeper)
        {
            return false;
        }
        var place = keeper.Position.Flat();
        var strayed = place - keeper.Controller.BasePosition.Flat();
        var line =
            strayed.LengthSquared() > strafeDistanceSquared
                ? -Vector3.Cross(Vector3.Normalize(strayed), Vector3.UnitY)
                : Right;
        return FootballMath.LineLineIntersection(out intersection, zaciatok.Flat(), velocityStrely.Flat(), place, line);
    }
}
