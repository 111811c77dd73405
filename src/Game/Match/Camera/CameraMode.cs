namespace Strikora.Match;

/// <summary>One way of looking at the match. <see cref="Core"/> names the places in the camera's list.</summary>
public sealed class CameraMode
{
    public CameraFollowType type;

    /// <summary>Of the camera's flight, for animated ones.</summary>
    public string animTrigger = "";

    /// <summary>Moving: from what it follows. Relative: only its height counts. Others: where the camera stands.</summary>
    public Vector3 distanceOffset;
    public Vector3 rotationOffset;
    public bool useClamp;
    public bool useTilt;
    public bool ballFocus;
    public Vector3 clampMin;
    public Vector3 clampMax;

    /// <summary>0 takes the camera's own.</summary>
    public float fieldOfView;

    /// <summary>Whatever stands nearer to the lens is not drawn.</summary>
    public float near = .5f;
    public int animTriggerHash;

    public CameraFollowType Type => type;
    public Vector3 DistanceOffset => distanceOffset;
    public Vector3 RotationOffset => rotationOffset;
    public bool UseClamp => useClamp;
    public bool UseTilt => useTilt;
    public Vector3 ClampMin => clampMin;
    public Vector3 ClampMax => clampMax;
    public float FieldOfView => fieldOfView;
    public bool BallFocus => ballFocus;
    public int AnimTriggerHash => animTriggerHash;

    public void SetMinClamp(Vector3 min) => clampMin = min;

    public void SetMaxClamp(Vector3 max) => clampMax = max;

    public void UpdateHash()
    {
        if (animTrigger != "")
        {
            animTriggerHash = Maths.Hash(animTrigger);
        }
    }
}
