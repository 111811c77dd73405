namespace Strikora.Practice;

/// <summary>
/// A dummy, cone or crate that can be knocked over or out of its position. It reports this to its level once.
/// </summary>
public sealed class Target : Component
{
    const float MinKnockDistance = 1;
    const float MinKnockDegrees = 50;
    const float MinHeightAboveGrass = .1f;

    PratciseData? parent;
    RigidBody[] _rbs = [];
    Vector3 _defaultPos;
    Vector3 _defaultRot;
    Vector3 _lastPos;
    Quaternion _lastRot;
    bool blockMarking;

    /// <summary>The level to which the target reports: the one that contains it, unless another is set.</summary>
    public PratciseData? Parent
    {
        get => parent ??= Object.GetInParents<PratciseData>();
        set => parent = value;
    }

    /// <summary>The segment of a course that contains the target.</summary>
    public Obstacle? ParentObstacle { get; set; }

    /// <summary>Whether the target has been knocked over and has reported it.</summary>
    public bool IsMarked { get; set; }

    /// <summary>Sets the target's resting position and puts it there. Before this call, the target can't be moved.</summary>
    /// <param name="blockMark">
    /// Whether a knocked-over target reports in every frame in which it moves, not only once.
    /// </param>
    public void SetDefaultPos(Vector3 pos, Vector3 rot, bool blockMark)
    {
        _rbs = [.. Object.GetAllInChildren<RigidBody>(includeInactive: true)];
        _defaultPos = pos;
        _defaultRot = rot;
        blockMarking = blockMark;
        ResetPosition();
    }

    /// <summary>Makes the target's present position its resting position.</summary>
    public void SetDefaultPos(bool blockMark = false) =>
        SetDefaultPos(Transform.Position, Transform.LocalAngles, blockMark);

    /// <summary>Shows the target at its resting position, where it can't move for one frame.</summary>
    public void ResetPosition()
    {
        Object.SetActive(true);
        foreach (var body in _rbs)
        {
            body.Sleep();
            body.IsKinematic = true;
            body.UseGravity = false;
        }
        Transform.Position = _defaultPos;
        Transform.LocalAngles = _defaultRot;
        IsMarked = false;
    }

    public bool IsMoving() => Array.Exists(_rbs, static body => !body.IsSleeping);

    /// <summary>Reports the target as knocked over, even if nothing has hit it.</summary>
    public void ForceUpdateCounter()
    {
        if (IsMarked)
        {
            return;
        }
        IsMarked = !blockMarking;
        Parent?.UpdateCounter(Transform.Position);
        Parent?.UpdateObject(Object);
    }

    protected override void OnUpdate()
    {
        if (_rbs.Length == 0)
        {
            return;
        }
        if (Transform.Position != _lastPos || Transform.Rotation != _lastRot)
        {
            _lastPos = Transform.Position;
            _lastRot = Transform.Rotation;
            if (IsOutOfPlace())
            {
                ForceUpdateCounter();
            }
        }
        EnablePhysics();
        if (Transform.Position.Y < MinHeightAboveGrass)
        {
            Transform.Position = Transform.Position.WithY(MinHeightAboveGrass);
        }
    }

    bool IsOutOfPlace() =>
        (Transform.Position - _defaultPos).Flat().Length() > MinKnockDistance
        || Maths.Angle(Transform.Up, Vector3.UnitY) > MinKnockDegrees;

    void EnablePhysics()
    {
        foreach (var body in _rbs)
        {
            if (body.IsKinematic)
            {
                body.IsKinematic = false;
                body.UseGravity = true;
            }
        }
    }
}
