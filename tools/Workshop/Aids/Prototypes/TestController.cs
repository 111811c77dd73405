/*
 * Translates the stick into damped speed, blend and angle parameters, and tracks through an
 * AnimatorDispatcher which states are active. OnUpdate writes the parameters that choose between
 * idle, running and the pivots. OnFixedStep adds rotation while running, outside pivots. The set
 * of active states connects both with the state machine, so states need a dispatcher to be noticed
 * here.
 */
using Engine.Animation;
using Engine.Drawing;

namespace Strikora.Workshop;

/// <summary>
/// The first prototype of a controller that makes the player run where the stick points, with separate clips for sharp turns
/// while standing and running.
/// </summary>
sealed class TestController : Component, IAnimatorDispatcherClient
{
    public const float MinRunningSpeed = .2f;
    const float SpeedDampingSeconds = .05f;
    const float DirectionDampingSeconds = .25f;
    const float StickDeadZone = .05f;
    const float TurnDegreesPerSecond = 120;

    public static readonly ParameterSet Parameters = new();
    public static readonly NumberParameter Speed = Parameters.AddNumber("Speed");
    public static readonly NumberParameter LeftRightBlend = Parameters.AddNumber("Direction");
    public static readonly NumberParameter TurnAngle = Parameters.AddNumber("Angle");

    static readonly int locomotionState = Maths.Hash("Locomotion");
    static readonly int[] pivotStates = FigureStates.Hashes(
        "LocomotionPivotL",
        "LocomotionPivotR",
        "IdlePivotL",
        "IdlePivotR"
    );

    public float directionSpeed = 1.5f;

    /// <summary>
    /// Holds hashes of states entered and not yet left. It is a set because states can overlap
    /// during a transition.
    /// </summary>
    readonly HashSet<int> activeStates = [];
    Animator animator = null!;
    float direction;

    bool IsInPivot => Array.Exists(pivotStates, activeStates.Contains);

    protected override void OnWake() => animator = Get<Animator>()!;

    protected override void OnUpdate()
    {
        var request = StickRequest.Read(Transform, Camera.Main!);
        // A stick 90 degrees to the right gives 90 / 180 * 1.5 = .75. Sharper angles can exceed 1.
        direction = request.TurnDegrees / 180 * directionSpeed;
        animator.SetDamped(Speed, request.Speed, SpeedDampingSeconds, Time.Delta);
        animator.SetDamped(LeftRightBlend, direction, DirectionDampingSeconds, Time.Delta);
        // The angle isn't updated during a pivot, so the turn keeps the value that started it.
        if (request.Speed > MinRunningSpeed && !IsInPivot)
        {
            animator[TurnAngle] = request.TurnDegrees;
        }
        else if (request.Speed < MinRunningSpeed && MathF.Abs(Input.Axis("Horizontal")) < StickDeadZone)
        {
            // Replaces the damped value written above, so the blend returns to the centre at once
            // when the stick is let go.
            animator[LeftRightBlend] = 0;
            animator[TurnAngle] = 0;
        }
    }

    protected override void OnFixedStep()
    {
        float sideways = Input.Axis("Horizontal");
        // Steers only if the stick's side agrees with the side the figure has to turn to.
        // Otherwise, a stick held right would turn it away from a target on its left. Half
        // deflection turns it by 60 degrees per second.
        if (activeStates.Contains(locomotionState) && !IsInPivot && direction * sideways > 0)
        {
            Transform.Rotation = Maths.Yaw(
                Transform.Angles.Y + sideways * TurnDegreesPerSecond * Time.FixedStepSeconds
            );
        }
    }

    public void AnimatorStateEntered(int hash, AnimatorDispatcher dispatcher)
    {
        activeStates.Add(hash);
        animator.AppliesRootMotion = dispatcher.keepRootMotion;
    }

    public void AnimatorStateUpdate(int hash, float normalizedTime, AnimatorDispatcher dispatcher) { }

    public void AnimatorStateExited(int hash, AnimatorDispatcher dispatcher) => activeStates.Remove(hash);
}
