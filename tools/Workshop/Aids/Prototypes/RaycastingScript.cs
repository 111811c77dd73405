using Engine.Animation;

namespace Strikora.Workshop;

/// <summary>
/// The prototype of a player who runs to a given point with a path agent. Backspace brings the ball back. On the number
/// pad, minus slows time down and plus restores it.
/// </summary>
sealed class RaycastingScript : Component, ITriggerListener
{
    const float Arrived = .1f;
    const float PassImpulse = 40;
    const float SlowMotion = .1f;

    public static readonly ParameterSet Parameters = new();
    public static readonly Trigger Turn = Parameters.Trigger("turn");
    public static readonly Trigger Running = Parameters.Trigger("running", momentary: true);
    public static readonly Trigger Stopped = Parameters.Trigger("stopped", momentary: true);
    public static readonly Trigger Passing = Parameters.Trigger("pass");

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
        if (Vector3.Dot(dest - Transform.Position, Transform.Forward) < 0)
        {
            agent.IsStopped = true;
            animator.Pull(Turn);
        }
        else
        {
            SetTurn();
        }
    }

    [ClipCall]
    public void SetTurn()
    {
        Transform.Rotation = Maths.Yaw(Maths.YawOf(destination - Transform.Position));
        agent.Destination = destination;
        agent.IsStopped = false;
        animator.Pull(Running);
    }

    public void PassAnim()
    {
        agent.IsStopped = true;
        animator.Pull(Passing);
    }

    [ClipCall]
    public void Pass()
    {
        if (HasBall)
        {
            FreeBall();
            ball.AddImpulse(Transform.Forward * PassImpulse);
        }
        agent.IsStopped = false;
    }

    public void OnTriggerEnter(Collider own, Collider other)
    {
        if (other.Object.Layer != Layers.Ball)
        {
            return;
        }
        ball.Velocity = Vector3.Zero;
        ball.IsKinematic = true;
        ball.UseGravity = false;
        ball.Transform.SetParent(BallTransform);
        ball.Transform.LocalPosition = Vector3.Zero;
    }

    void FreeBall()
    {
        ball.Transform.SetParent(null);
        ball.IsKinematic = false;
        ball.UseGravity = true;
    }

    protected override void OnUpdate()
    {
        if (!agent.IsStopped && agent.Destination is not null)
        {
            animator.Pull(agent.RemainingDistance <= Arrived ? Stopped : Running);
        }
        if (Input.Pressed(Key.Backspace))
        {
            FreeBall();
            ball.Transform.Position = Vector3.One;
            ball.Velocity = Vector3.Zero;
        }
        if (Input.Pressed(Key.NumMinus))
        {
            Time.Scale = SlowMotion;
        }
        if (Input.Pressed(Key.NumPlus))
        {
            Time.Scale = 1;
        }
    }
}
