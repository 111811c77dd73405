using System.Collections;

namespace Strikora.Workshop;

// How the bot finds a path between obstacles that it must not touch.
partial class Bot
{
    const int TestedDirectionCount = 8;
    const float PredictionIntervalSeconds = .1f;
    const float MaxPredictionSeconds = 1.6f;
    const float HazardTouchCost = 40;

    /// <summary>
    /// An obstacle. <c>HalfSize</c> is half the length and width of the area around it that the player must not enter.
    /// </summary>
    protected readonly record struct Hazard(Vector3 Position, Vector3 Velocity, Vector2 HalfSize);

    /// <summary>Returns an obstacle as the bot sees it: late, and slightly misplaced.</summary>
    protected Hazard SeeHazard(Transform thing, Vector2 halfSize)
    {
        var slip =
            new Vector3(RandomError(Skill.AimErrorDegrees), 0, RandomError(Skill.AimErrorDegrees))
            * PositionErrorPerDegree;
        return new(ExpectedPosition(thing) + slip, SeenVelocity(thing), halfSize);
    }

    /// <summary>
    /// Makes one decision on the way past obstacles to a position: runs straight on, steps aside first, or waits.
    /// </summary>
    /// <param name="halfWidth">Distance in units that the player may go from z = 0.</param>
    protected IEnumerable AvoidHazards(Vector3 goal, IEnumerable<Hazard> hazards, float speed, float halfWidth)
    {
        var near = hazards.Where(hazard => Distance(hazard.Position, Me.Position) < 40).ToArray();
        var ways = Enumerable
            .Range(0, TestedDirectionCount)
            .Select(i => Vector3.Transform(Vector3.UnitX, Maths.Yaw(360f * i / TestedDirectionCount)))
            .Where(way => Vector3.Dot(way, (goal - Me.Position).Normalised()) > -.5f)
            .Prepend((goal - Me.Position).Flat().Normalised())
            .Append(Vector3.Zero);
        yield return Steer(ways.MinBy(way => MathF.Min(Cost(way, .4f), Cost(way, 1))));

        float Cost(Vector3 way, float asideSeconds)
        {
            var place = Me.Position;
            var velocity = Me.Controller.IsMoving ? Me.Transform.Forward * speed : Vector3.Zero;
            float cost = 0;
            for (float time = PredictionIntervalSeconds; time < MaxPredictionSeconds; time += PredictionIntervalSeconds)
            {
                var wanted = time <= asideSeconds ? way : (goal - place).Flat().Normalised();
                velocity = Maths.Lerp(velocity, wanted * speed, .35f);
                place += velocity * PredictionIntervalSeconds;
                bool touches = MathF.Abs(place.Z) > halfWidth || TouchesAny(near, place, time);
                cost +=
                    (touches ? HazardTouchCost / (1 + time) : 0) + Distance(place, goal) * PredictionIntervalSeconds;
            }
            return cost;
        }
    }

    static bool TouchesAny(Hazard[] hazards, Vector3 place, float time)
    {
        foreach (var hazard in hazards)
        {
            var off = Vector3.Abs(hazard.Position + hazard.Velocity * time - place);
            if (off.X < hazard.HalfSize.X && off.Z < hazard.HalfSize.Y)
            {
                return true;
            }
        }
        return false;
    }
}
