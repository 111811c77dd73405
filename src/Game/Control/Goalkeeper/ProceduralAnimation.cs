using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// How one recorded dive, catch or turn is fitted to the moment: when its contact comes, how far it carries the body
/// and how far it may be stretched.
/// </summary>
public sealed class ProceduralAnimation
{
    int stateHash;

    public required string StateName { get; init; }

    /// <summary>The clip whose "Dummy" call marks the moment of contact.</summary>
    public string ClipName { get; init; } = "";
    public bool HasEventTime { get; private set; }

    /// <summary>Seconds from the state's start to the contact, at the speed it is played.</summary>
    public float EventTime { get; private set; }

    // The body's displacement to its right, up and forwards over the state's time. The second generation uses root motion instead.
    public Curve? XCurve { get; init; }
    public Curve? YCurve { get; init; }
    public Curve? ZCurve { get; init; }

    public float PositionScale { get; init; } = 1;

    /// <summary>The clip was recorded to the other side.</summary>
    public bool SourceIsMirrored { get; init; }

    /// <summary>The body turns by the four rotation curves, which are the parts of a quaternion.</summary>
    public bool RotationChange { get; init; } = true;
    public Curve? RotXCurve { get; init; }
    public Curve? RotYCurve { get; init; }
    public Curve? RotZCurve { get; init; }
    public Curve? RotWCurve { get; init; }
    public float Speed { get; init; } = 1;

    /// <summary>The number that makes the state machine choose this state; 0 where a trigger of the state's name does.</summary>
    public int TypeParam { get; init; }

    /// <summary>How far aside the clip carries the body until the contact, as it was recorded.</summary>
    public float BaseDistanceUnit { get; init; } = 1;

    /// <summary>How far his hands are ahead of his body then.</summary>
    public float Reach { get; init; }

    /// <summary>The farthest that the dive may be stretched; 0 means no limit.</summary>
    public float MaxDistance { get; init; }

    /// <summary>A first-generation keeper walks home afterwards.</summary>
    public bool KickinAfterFinish { get; init; }

    public int StateHash => stateHash != 0 ? stateHash : stateHash = Maths.Hash(StateName);

    /// <summary>The first record of a state.</summary>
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

    /// <summary>The seconds until a clip calls "Dummy"; 0 if it never does, or stands still.</summary>
    public static float ContactTime(Clip clip, float clipSpeed) =>
        clipSpeed > 0 ? clip.Events.FirstOrDefault(e => e.Name == "Dummy").Time / clipSpeed : 0;

    /// <summary>How far the rotation curves have turned the body at a moment, in degrees to the right.</summary>
    public float YawAt(float time)
    {
        var turn = new Quaternion(
            RotXCurve?.At(time) ?? 0,
            RotYCurve?.At(time) ?? 0,
            RotZCurve?.At(time) ?? 0,
            RotWCurve?.At(time) ?? 1
        );
        return Maths.AnglesOf(Quaternion.Normalize(turn)).Y;
    }

    public void UpdateHash() => stateHash = Maths.Hash(StateName);

    public void SetEventTime(float t)
    {
        EventTime = t;
        HasEventTime = true;
    }
}
