using Engine.Animation;

namespace Strikora.Control;

/// <summary>
/// How one recorded dive, catch or turn is fitted to the moment: when its contact comes, how far it carries the body
/// and how far it may be stretched.
/// </summary>
public sealed class ProceduralAnimation
{
    public string stateName = "";

    /// <summary>The clip whose "Dummy" call marks the moment of contact.</summary>
    public string clipName = "";
    public bool hasEventTime;

    /// <summary>Seconds from the state's start to the contact, at the speed it is played.</summary>
    public float eventTime;
    public int stateHash;
    public bool positionChange = true;

    // The body's way to its right, up and forwards over the state's time. The second generation moves by its clips instead.
    public Curve? xCurve;
    public Curve? yCurve;
    public Curve? zCurve;

    public float positionScale = 1;

    /// <summary>The clip was recorded to the other side.</summary>
    public bool sourceIsMirrored;
    public bool rotationChange = true;
    public Curve? rotXCurve;
    public Curve? rotYCurve;
    public Curve? rotZCurve;
    public Curve? rotWCurve;
    public float speed = 1;

    /// <summary>The number that makes the state machine choose this state; 0 where a trigger of the state's name does.</summary>
    public int typeParam;

    /// <summary>How far aside the clip carries the body until the contact, as it was recorded.</summary>
    public float baseDistanceUnit = 1;

    /// <summary>How far his hands are ahead of his body then.</summary>
    public float reach;

    /// <summary>The farthest that the dive may be stretched; 0 means no limit.</summary>
    public float maxDistance;

    /// <summary>A first-generation keeper walks home afterwards.</summary>
    public bool kickinAfterFinish;

    public int StateHash => stateHash != 0 ? stateHash : stateHash = Maths.Hash(stateName);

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
            rotXCurve?.At(time) ?? 0,
            rotYCurve?.At(time) ?? 0,
            rotZCurve?.At(time) ?? 0,
            rotWCurve?.At(time) ?? 1
        );
        return Maths.AnglesOf(Quaternion.Normalize(turn)).Y;
    }

    public void UpdateHash() => stateHash = Maths.Hash(stateName);

    public void SetEventTime(float t)
    {
        eventTime = t;
        hasEventTime = true;
    }
}
