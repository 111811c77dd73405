using Jitter2;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverBody = Jitter2.Dynamics.RigidBody;
using SolverWorld = Jitter2.World;

namespace Engine.Physics;

/// <summary>
/// Lets a pile of all shapes fall over in a separate solver, so that the code for every kind of contact is compiled in
/// advance. Without this, the first bounce in the game costs two frames.
/// </summary>
static class SolverWarmUp
{
    const int StepCount = 150;
    static int done;

    public static void Run()
    {
        if (Interlocked.Exchange(ref done, 1) != 0)
        {
            return;
        }
        using var world = new SolverWorld { SolveMode = SolveMode.Deterministic, Gravity = new(0, -20, 0) };
        SolverBody Add(RigidBodyShape shape, JVector at, MotionType type = MotionType.Dynamic)
        {
            var body = world.CreateRigidBody();
            body.AddShape(new TransformedShape(shape, JVector.Zero, JMatrix.Identity));
            body.Position = at;
            body.MotionType = type;
            return body;
        }
        Add(new BoxShape(40, 2, 40), new(0, -1, 0), MotionType.Static);
        Add(new CapsuleShape(.2f, 6), new(2, 3, 0), MotionType.Static);
        var runner = Add(new CapsuleShape(.6f, 3), new(-6, 2, 0), MotionType.Kinematic);
        for (int i = 0; i < 4; i++)
        {
            Add(new BoxShape(1), new(i * .3f, 1 + i * 1.2f, 0));
            Add(new SphereShape(.3f), new(1.7f, 1 + i, i * .2f)).Velocity = new(3, 0, -i);
            Add(new CapsuleShape(.3f, 1), new(-1 - i * .2f, 1 + i, 0));
        }
        for (int i = 0; i < StepCount; i++)
        {
            runner.Velocity = new(5, 0, 0);
            world.Step(1 / 75f, multiThread: false);
            world.DynamicTree.SweepCastSphere(
                .2f,
                new(-5, 1, 0),
                new JVector(10, 0, 0),
                1,
                null,
                null,
                out _,
                out _,
                out _,
                out _,
                out float _
            );
        }
    }
}
