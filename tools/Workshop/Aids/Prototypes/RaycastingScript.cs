/*
 * Runs a player to a destination and lets it pick up and pass a ball, with the animation deciding
 * when some steps happen. MovePlayerTo and PassAnim stop the agent and set a trigger when a clip
 * must play first, and the clip's events then call SetTurn or Pass to let the agent go on.
 * OnUpdate reports running or arrival to the state machine. The ball's parent records who has it.
 */
using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// The prototype of a player who runs to a given point. Backspace brings the ball back. On the number pad, minus slows time
/// down and plus restores it.
/// </summary>
sealed class RaycastingScript : Component, ITriggerListener
{
    const float ArrivalDistance = .1f;
    const float PassImpulse = 40;
    const float SlowMotionScale = .1f;

    public static readonly ParameterSet Parameters = new();
    public static readonly TriggerParameter Turn = Parameters.AddTrigger("turn");
    public static readonly TriggerParameter StartRunning = Parameters.AddTrigger("running", momentary: true);
    public static readonly TriggerParameter StopRunning = Parameters.AddTrigger("stopped", momentary: true);
    public static readonly TriggerParameter Passing = Parameters.AddTrigger("pass");

    public required Transform BallTransform;
    public required RigidBody ball;

    PathAgent agent = null!;
    Animator animator = null!;
    Vector3 destination;

    bool HasBall => ball.Transform.Parent == BallTransform;

    protected override void OnStart()
    {
        agent = Get<PathAgent>()!;
        animator = Get<Animator>()!;
    }

    public void MovePlayerTo(Vector3 dest)
    {
        destination = dest;
        // A negative dot product means that the point is behind the player. Facing (0, 0, 1), an
        // offset of (3, 0, -1) gives -1, so the turn clip plays first. A point exactly to the side
        // gives 0 and is run to at once.
        if (Vector3.Dot(dest - Transform.Position, Transform.Forward) < 0)
        {
            agent.IsStopped = true;
            animator.SetTrigger(Turn);
        }
        else
        {
            SetTurn();
        }
    }

    [ClipEventHandler]
    public void SetTurn()
    {
        Transform.Rotation = Maths.Yaw(Maths.YawOf(destination - Transform.Position));
        // The agent gets the new destination only here, so it can't set off towards it before the
        // turn's step.
        agent.Destination = destination;
        agent.IsStopped = false;
        animator.SetTrigger(StartRunning);
    }

    public void PassAnim()
    {
        agent.IsStopped = true;
        animator.SetTrigger(Passing);
    }

    [ClipEventHandler]
    public void Pass()
    {
        if (HasBall)
        {
            // The ball must be released first, since a kinematic body doesn't react to an impulse.
            ReleaseBall();
            ball.AddImpulse(Transform.Forward * PassImpulse);
        }
        // Without the ball too, the player resumes the run that PassAnim stopped.
        agent.IsStopped = false;
    }

    public void OnTriggerEnter(Collider own, Collider other)
    {
        if (other.Object.Layer != Layers.Ball)
        {
            return;
        }
        ball.Velocity = Vector3.Zero;
        // While held, the ball is moved by its parent and not by physics. ReleaseBall undoes all
        // three settings.
        ball.IsKinematic = true;
        ball.UseGravity = false;
        ball.Transform.SetParent(BallTransform);
        ball.Transform.LocalPosition = Vector3.Zero;
    }

    void ReleaseBall()
    {
        ball.Transform.SetParent(null);
        ball.IsKinematic = false;
        ball.UseGravity = true;
    }

    protected override void OnUpdate()
    {
        // No trigger is set while the agent is stopped, so a turn or pass isn't disturbed by
        // running or arrival.
        if (!agent.IsStopped && agent.Destination is not null)
        {
            animator.SetTrigger(agent.RemainingDistance <= ArrivalDistance ? StopRunning : StartRunning);
        }
        if (Input.Pressed(Key.Backspace))
        {
            // Without the release, a held ball would stay attached and kinematic, and HasBall
            // would remain true.
            ReleaseBall();
            ball.Transform.Position = Vector3.One;
            ball.Velocity = Vector3.Zero;
        }
        if (Input.Pressed(Key.NumPadMinus))
        {
            Time.Scale = SlowMotionScale;
        }
        if (Input.Pressed(Key.NumPadPlus))
        {
            Time.Scale = 1;
        }
    }
}
