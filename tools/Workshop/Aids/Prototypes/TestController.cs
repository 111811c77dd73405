using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// The first prototype of a controller that runs where the stick points, with separate clips for sharp turns while
/// standing and running.
/// </summary>
sealed class TestController : Component, IAnimatorDispatcherClient
{
    public const float LocomotionThreshold = .2f;
    const float SpeedDampingSeconds = .05f;
    const float DirectionDampingSeconds = .25f;
    const float StickDeadZone = .05f;
    const float DegreesPerSecond = 120;

    public static readonly ParameterSet Parameters = new();
    public static readonly NumberParameter Speed = Parameters.AddNumber("Speed");
    public static readonly NumberParameter Direction = Parameters.AddNumber("Direction");
    public static readonly NumberParameter Angle = Parameters.AddNumber("Angle");

    static readonly int locomotion = Maths.Hash("Locomotion");
    static readonly int[] pivots = FigureStates.Hashes(
        "LocomotionPivotL",
        "LocomotionPivotR",
        "IdlePivotL",
        "IdlePivotR"
    );

    public float directionSpeed = 1.5f;

    readonly HashSet<int> states = [];
    Animator animator = null!;
    float direction;

    bool IsInPivot => Array.Exists(pivots, states.Contains);

    protected override void OnWake() => animator = Get<Animator>()!;

    protected override void OnUpdate()
    {
        var request = StickRequest.Read(Transform, Camera.Main!);
        direction = request.Angle / 180 * directionSpeed;
        animator.SetDamped(Speed, request.Speed, SpeedDampingSeconds, Time.Delta);
        animator.SetDamped(Direction, direction, DirectionDampingSeconds, Time.Delta);
        if (request.Speed > LocomotionThreshold && !IsInPivot)
        {
            animator[Angle] = request.Angle;
        }
        else if (request.Speed < LocomotionThreshold && MathF.Abs(Input.Axis("Horizontal")) < StickDeadZone)
        {
            animator[Direction] = 0;
            animator[Angle] = 0;
        }
    }

    protected override void OnFixedStep()
    {
        float sideways = Input.Axis("Horizontal");
        if (states.Contains(locomotion) && !IsInPivot && direction * sideways > 0)
        {
            Transform.Rotation = Maths.Yaw(Transform.Angles.Y + sideways * DegreesPerSecond * Time.FixedStep);
        }
    }

    public void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        states.Add(hash);
        animator.AppliesRootMotion = dispatcher.keepRootMotion;
    }

    public void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher) { }

    public void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher) => states.Remove(hash);
}
