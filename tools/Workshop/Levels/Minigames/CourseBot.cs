using System.Collections;
using Strikora.Minigames;

namespace Strikora.Workshop;

/// <summary>
/// Runs an obstacle course: predicts the next second for each direction of the stick, and takes the direction that
/// gains most without touching a red zone.
/// </summary>
abstract class CourseBot<TLevel> : Bot<TLevel>
    where TLevel : PratciseData
{
    const float PredictionStepSeconds = .1f;
    const int PredictionStepCount = 12;
    const float MinRedZoneDistance = 1.8f;
    const float BorderMarginPerAimErrorDegree = 1.3f;
    const float SightDistance = 26;

    /// <summary>
    /// Fraction (0 to 1) by which the player's velocity approaches the wanted velocity in one step of the prediction.
    /// </summary>
    const float VelocityChangeFraction = .4f;

    /// <summary>Length in units of the detour that the bot accepts in order to avoid one touch.</summary>
    const float RedZoneTouchCost = 12;

    Vector3 velocity;

    /// <summary>The red zones that move or rotate.</summary>
    protected abstract IEnumerable<PratciseCheckpoint> MovingRedZones { get; }

    /// <summary>The centres around which rotating bars turn.</summary>
    protected virtual IEnumerable<Transform> BarCentres => [];

    protected virtual bool AllowsSprint => true;

    /// <summary>
    /// Units that the sliding dummies move to each side before they turn back. Null if the level has no such dummies.
    /// </summary>
    protected virtual float? DummySlideDistance => null;

    static IEnumerable<PratciseCheckpoint> RedZones =>
        Level
            .Object.GetAllInChildren<PratciseCheckpoint>()
            .Where(zone => zone.Colour == PratciseCheckpoint.red && zone.look.OutlineAlpha > .3f);

    /// <summary>Runs until the player is in the zone or past it.</summary>
    protected IEnumerable RunThrough(PratciseCheckpoint goal)
    {
        var moving = MovingRedZones.ToHashSet();
        float halfWidth = MathF.Max(1, goal.box.Size.Z / 2 - 2);
        var map = new CourseMap([.. RedZones.Except(moving)], MinRedZoneDistance + .4f, goal.Position, halfWidth);
        while (CourseMap.DistanceToZone(goal, Me.Position) > 0 && Me.Position.X < goal.Position.X + 5)
        {
            var hazards = RedZones
                .Where(zone =>
                    CourseMap.DistanceToZone(zone, Me.Position)
                    < (moving.Contains(zone) ? 2 * SightDistance : SightDistance / 2)
                )
                .Select(zone => WithBorderMargin(zone, PredictClearance(zone, moving.Contains(zone))))
                .ToArray();
            var way = PossibleDirections()
                .MinBy(way => MathF.Min(CostOf(way, 4, map, hazards), CostOf(way, 9, map, hazards)));
            Hold("Special", AllowsSprint && Skill.CanSprint);
            var before = Me.Position;
            double began = Time.Now;
            yield return Steer(way);
            velocity = (Me.Position - before).Flat() / (float)Math.Max(Time.Now - began, .01);
        }
    }

    IEnumerable<Vector3> PossibleDirections()
    {
        int count = Skill.UsedDevice == InputDevice.Gamepad ? 16 : 8;
        return Enumerable
            .Range(0, count)
            .Select(i => Vector3.Transform(Vector3.UnitX, Maths.Yaw(360f * i / count)))
            .Append(Vector3.Zero);
    }

    /// <summary>Returns the cost of running in a direction for some steps and then towards the goal.</summary>
    float CostOf(Vector3 direction, int heldSteps, CourseMap map, Func<Vector3, float, float>[] hazards)
    {
        float pace = MathF.Max(velocity.Length(), 9);
        var place = EstimateOwnPosition();
        var speed = velocity;
        float cost = 0;
        float nearest = float.MaxValue;
        for (int step = 1; step <= PredictionStepCount && nearest > 0; step++)
        {
            if (step > heldSteps)
            {
                direction = DirectionToGoal(map, place);
            }
            speed = Maths.Lerp(speed, direction * pace, VelocityChangeFraction);
            place += speed * PredictionStepSeconds;
            nearest = map.DistanceToGoal(place);
            cost += nearest / PredictionStepCount;
            foreach (var clearance in hazards)
            {
                cost +=
                    RedZoneTouchCost
                    * Maths.InverseLerp(
                        MinRedZoneDistance + .5f,
                        MinRedZoneDistance / 2,
                        clearance(place, step * PredictionStepSeconds)
                    );
            }
        }
        return cost + nearest / 2;
    }

    static Vector3 DirectionToGoal(CourseMap map, Vector3 place) =>
        new Vector3(
            map.DistanceToGoal(place - Vector3.UnitX) - map.DistanceToGoal(place + Vector3.UnitX),
            0,
            map.DistanceToGoal(place - Vector3.UnitZ) - map.DistanceToGoal(place + Vector3.UnitZ)
        ).Normalised();

    /// <summary>
    /// Adds a safety margin to zones at the border, because touching these ends the run. The margin grows with the
    /// bot's aim error.
    /// </summary>
    Func<Vector3, float, float> WithBorderMargin(PratciseCheckpoint zone, Func<Vector3, float, float> clearance)
    {
        float margin =
            zone.IntData == CourseZoneCode.Border
                ? BorderMarginPerAimErrorDegree * (Skill.AimErrorDegrees - Skill.Good.AimErrorDegrees)
                : 0;
        return (place, seconds) => clearance(place, seconds) - margin;
    }

    /// <summary>Returns a function that estimates how far a position will be from a zone after some seconds.</summary>
    Func<Vector3, float, float> PredictClearance(PratciseCheckpoint zone, bool moves)
    {
        float misjudged = TimingErrorAt(secondsAhead: PredictionStepCount * PredictionStepSeconds / 2);
        if (BarCentres.FirstOrDefault(hub => hub == zone.Transform.Parent) is { } rotor)
        {
            return (place, seconds) =>
            {
                var turnedBack = Maths.Yaw(-PropMotion.BarDegreesPerSecond * (seconds + misjudged));
                return CourseMap.DistanceToZone(
                    zone,
                    rotor.Position + Vector3.Transform(place - rotor.Position, turnedBack)
                );
            };
        }
        var drift = moves ? SeenVelocity(zone.Transform) : Vector3.Zero;
        var lag = moves ? ExpectedPosition(zone.Transform, misjudged) - zone.Position : Vector3.Zero;
        if (moves && DummySlideDistance is { } reach)
        {
            float middle = zone.Object.GetInParents<Target>()!.Transform.Parent!.Position.Z;
            float now = zone.Position.Z - middle;
            return (place, seconds) =>
            {
                float then = ReflectAtEnds(now + lag.Z + drift.Z * seconds, reach);
                return CourseMap.DistanceToZone(zone, place - Vector3.UnitZ * (then - now));
            };
        }
        return (place, seconds) => CourseMap.DistanceToZone(zone, place - lag - drift * seconds);
    }
}
