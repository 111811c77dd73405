using Engine.Animation;

namespace Strikora.Control;

/// <summary>Describes a recorded dive, catch or turn: when the ball is touched, and how far the body is carried.</summary>
public sealed class ProceduralAnimation
{
    int stateHash;

    public required string StateName { get; init; }

    /// <summary>Name of the clip, whose event "Dummy" marks the moment when the ball is touched.</summary>
    public string ClipName { get; init; } = "";
    public bool HasEventTime { get; private set; }

    /// <summary>Seconds from the start of the state until the ball is touched, at the state's playback rate.</summary>
    public float EventTime { get; private set; }

    // Displacement of the body to its right, up and forwards as the state plays. Only the older controllers
    // (`FirstGeneration`) use it, instead of root motion.
    public Curve? XCurve { get; init; }
    public Curve? YCurve { get; init; }
    public Curve? ZCurve { get; init; }

    public float PositionScale { get; init; } = 1;

    /// <summary>Whether the clip was recorded as a mirror image of the other clips.</summary>
    public bool SourceIsMirrored { get; init; }

    /// <summary>Whether the four rotation curves turn the body. They are the components of a quaternion.</summary>
    public bool RotationChange { get; init; } = true;
    public Curve? RotXCurve { get; init; }
    public Curve? RotYCurve { get; init; }
    public Curve? RotZCurve { get; init; }
    public Curve? RotWCurve { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>
    /// Value of the animation parameter that selects this state; 0 if a trigger with the state's name selects it.
    /// </summary>
    public int TypeParam { get; init; }

    /// <summary>Distance in units by which the recorded clip carries the body aside until the ball is touched.</summary>
    public float BaseDistanceUnit { get; init; } = 1;

    /// <summary>Distance in units from the body to the hands when they touch the ball.</summary>
    public float HandDistance { get; init; }

    /// <summary>Greatest distance in units to the side that the dive can cover; 0 means no limit.</summary>
    public float MaxDistance { get; init; }

    /// <summary>Whether an older goalkeeper (`FirstGeneration`) walks back to his position after this animation.</summary>
    public bool KickinAfterFinish { get; init; }

    public int StateHash => stateHash != 0 ? stateHash : stateHash = Maths.Hash(StateName);

    public static ProceduralAnimation? Find(ReadOnlySpan<ProceduralAnimation> records, int stateHash)
    {
        foreach (var record in records)
        {
            if (record.StateHash == stateHash)
            {
                return record;
            }
        }
        return null;
    }

    /// <summary>
    /// Returns the seconds until the clip's event "Dummy"; 0 if there is none, or if the clip's speed is 0.
    /// </summary>
    public static float ContactTime(Clip clip, float clipSpeed) =>
        clipSpeed > 0 ? clip.Events.FirstOrDefault(e => e.Name == "Dummy").Time / clipSpeed : 0;

    /// <summary>How far the rotation curves have turned the body at a moment, in degrees to the right.</summary>
    public float YawAt(float time)
    {
        var turn = new Quaternion(
            RotXCurve?.ValueAt(time) ?? 0,
            RotYCurve?.ValueAt(time) ?? 0,
            RotZCurve?.ValueAt(time) ?? 0,
            RotWCurve?.ValueAt(time) ?? 1
        );
        return Maths.EulerAnglesOf(Quaternion.Normalize(turn)).Y;
    }

    public void UpdateHash() => stateHash = Maths.Hash(StateName);

    public void SetEventTime(float t)
    {
        EventTime = t;
        HasEventTime = true;
    }
}
