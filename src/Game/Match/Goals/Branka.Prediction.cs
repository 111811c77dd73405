namespace Strikora.Match;

/// <summary>Predicts where and when a kick passes the goalkeeper, and whether it goes into the goal.</summary>
partial class Branka
{
    const int LongestFlight = 1000;
    const float StoppedSpeed = .025f;
    const float DeadBounce = .5f;

    // How the grass slows down a ball: friction coefficient while it slides, and fraction of its speed that it loses
    // per second while it rolls.
    const float GrassFriction = .3f;
    const float RollingDrag = .7f;

    const float LastRightX = 99.12f;
    const float LastLeftX = -99.15f;

    TrajectoryQuery? trajectoryQuery;

    /// <summary>Notes where a predicted flight crosses the goalkeeper's line first, and then the goal line.</summary>
    struct Passage(Branka goal, Vector3 from, Vector3? keeper)
    {
        readonly float reach = keeper is { } k ? (k - from).Flat().LengthSquared() : 0;
        public Vector3 HitPos;
        public float TotalTime;
        public bool CezBranu;
        public bool IsGoal;
        bool passed;

        /// <summary>Follows the flight for one step. Returns true once the ball has reached the goal line.</summary>
        public bool Step(Vector3 last, Vector3 next, float dt)
        {
            if (goal.IsGoalX(next))
            {
                EndAt(last);
                CezBranu = true;
                IsGoal = goal.IsGoal(last);
                return true;
            }
            if (keeper is not { } point)
            {
                return false;
            }
            if ((next - from).Flat().LengthSquared() < reach)
            {
                TotalTime += dt;
            }
            else if (!passed)
            {
                passed = true;
                var across = goal.fieldSide == FieldSide.Right ? -Vector3.UnitX : Vector3.UnitX;
                HitPos = FootballMath.LinePlaneIntersection(out var hit, last, next - last, across, point) ? hit : next;
            }
            return false;
        }

        /// <summary>
        /// Ends a flight that may not have passed the goalkeeper. In that case the ball is met at this position.
        /// </summary>
        public void EndAt(Vector3 place)
        {
            if (keeper != null && !passed)
            {
                HitPos = place;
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
        var way = PassageOf(position, velocity);
        float dt = Time.FixedStep;
        float keep = 1 - dt * ((ball.Alive() ?? Ball.Instance)?.Movement.DragKoef ?? 0);
        var pull = Physics.Gravity * dt;
        for (int i = 0; i < LongestFlight; i++)
        {
            velocity = velocity * keep + pull;
            var next = position + velocity * dt;
            if (velocity.Flat().LengthSquared() < StoppedSpeed)
            {
                way.EndAt(next);
                break;
            }
            if (next.Y < Core.BallZeroY)
            {
                bool rolls = MathF.Abs(velocity.Y) < DeadBounce;
                next = rolls ? next.WithY(Core.BallZeroY) : FootballMath.PriesecnikY(position, next, Core.BallZeroY);
                velocity = rolls ? Roll(velocity, dt) : Bounce(velocity);
            }
            if (way.Step(position, next, dt))
            {
                break;
            }
            position = next;
        }
        return Answer(way, out hitPos, out totalTime, out cezBranu);
    }

    static Vector3 Bounce(Vector3 velocity)
    {
        const float Rebound = .5f;
        const float MostLostToSpin = 2f / 7;
        float pace = velocity.Flat().Length();
        float lost = MathF.Min(GrassFriction * (1 + Rebound) * MathF.Abs(velocity.Y), pace * MostLostToSpin);
        return (velocity.Flat().Unit() * (pace - lost)).WithY(-velocity.Y * Rebound);
    }

    static Vector3 Roll(Vector3 velocity, float dt)
    {
        float pace = velocity.Flat().Length();
        float braking = MathF.Min(GrassFriction * -Physics.Gravity.Y, RollingDrag * pace);
        return velocity.Flat().Unit() * (pace - (braking * dt));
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
        (ball.Alive() ?? Ball.Instance)?.TrajectoryData?.QueryData(
            angle * Maths.ToDegrees,
            Math.Clamp(shotPower, .1f, 1),
            ref trajectoryQuery
        );
        if (!trajectoryQuery.IsUsable)
        {
            return PredictTrajectory(position, velocity, angle, out hitPos, out totalTime, out cezBranu);
        }

        var way = PassageOf(position, velocity);
        var start = position;
        var direction = velocity.Flat().Unit();
        float dt = Time.FixedStep;
        for (
            float t = dt;
            trajectoryQuery.QueryX(t, out float distance) && trajectoryQuery.QueryY(t, out float height);
            t += dt
        )
        {
            var next = (start + direction * distance).WithY(height);
            if (way.Step(position, next, dt))
            {
                break;
            }
            position = next;
        }
        return Answer(way, out hitPos, out totalTime, out cezBranu);
    }

    Passage PassageOf(Vector3 position, Vector3 velocity) =>
        new(this, position, IntersectWithGoalkeeper(out var keeper, position, velocity) ? keeper : null);

    bool Answer(in Passage way, out Vector3 hitPos, out float totalTime, out bool cezBranu)
    {
        hitPos = way.HitPos;
        totalTime = way.TotalTime;
        cezBranu = way.CezBranu;
        hitPos.X = fieldSide == FieldSide.Right ? MathF.Min(hitPos.X, LastRightX) : MathF.Max(hitPos.X, LastLeftX);
        return way.IsGoal;
    }

    /// <summary>
    /// Finds the point where the kick's path over the ground crosses the line on which the goalkeeper moves sideways.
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
            strayed.LengthSquared() > strafeDiameterMag
                ? -Vector3.Cross(Vector3.Normalize(strayed), Vector3.UnitY)
                : Right;
        return FootballMath.LineLineIntersection(out intersection, zaciatok.Flat(), velocityStrely.Flat(), place, line);
    }
}
