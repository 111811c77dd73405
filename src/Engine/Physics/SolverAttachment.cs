using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Engine.Physics;

/// <summary>
/// Adds the shape of a collider to the solver. The shape becomes part of the collider's body or, if there is none, of a
/// separate body that stands still.
/// </summary>
sealed class SolverAttachment(Collider owner)
{
    SolverBody? holder; // the solver's body to which the shape belongs
    SolverBody? staticBody; // the separate body, if the collider belongs to no RigidBody
    JVector offset;
    JQuaternion offsetRotation;

    public ColliderShape? Shape { get; private set; }

    /// <summary>Adds the shape, or moves it to the current position of the collider.</summary>
    public void Update(RigidBodyShape shape)
    {
        if (owner.Body?.SolverBody is { } solverBody)
        {
            AttachTo(owner.Body, solverBody, shape);
        }
        else
        {
            AttachToStaticBody(shape);
        }
    }

    /// <summary>Removes the shape. If it were only ignored, bodies that rest on it would stay asleep in the air.</summary>
    public void Remove()
    {
        if (holder == null)
        {
            return;
        }
        if (holder == staticBody)
        {
            Simulation.Solver.Remove(staticBody);
        }
        else if (holder.IsValid)
        {
            holder.RemoveShape(Shape!, MassInertiaUpdateMode.Preserve);
        }
        holder = null;
        staticBody = null;
        Shape = null;
    }

    void AttachTo(RigidBody body, SolverBody wanted, RigidBodyShape shape)
    {
        var (middle, turn) = body.WorldCentreOfMass();
        var inverse = JQuaternion.Conjugate(turn);
        var relative = JVector.Transform(owner.Position - middle, inverse);
        var relativeTurn = inverse * owner.Rotation;
        if (holder == wanted)
        {
            if ((relative - offset).LengthSquared() < 1e-6f && MathF.Abs(Dot(relativeTurn, offsetRotation)) > .99999f)
            {
                return;
            }
            Shape!.SetOffset(relative, relativeTurn);
        }
        else
        {
            Remove();
            Shape = new(owner, shape, relative, relativeTurn);
            holder = wanted;
            holder.AddShape(Shape, MassInertiaUpdateMode.Preserve);
            body.MarkMassStale();
        }
        offset = relative;
        offsetRotation = relativeTurn;
    }

    void AttachToStaticBody(RigidBodyShape shape)
    {
        if (holder == null || holder != staticBody)
        {
            Remove();
            Shape = new(owner, shape, JVector.Zero, JQuaternion.Identity);
            staticBody = holder = Simulation.Solver.CreateRigidBody();
            staticBody.MotionType = MotionType.Static;
            staticBody.AddShape(Shape, MassInertiaUpdateMode.Preserve);
        }
        if (staticBody.Position != owner.Position)
        {
            staticBody.Position = owner.Position;
        }
        if (!staticBody.Orientation.Equals(owner.Rotation))
        {
            staticBody.Orientation = owner.Rotation;
        }
    }

    static float Dot(JQuaternion a, JQuaternion b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
}
