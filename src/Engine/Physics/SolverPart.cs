using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverBody = Jitter2.Dynamics.RigidBody;

namespace Engine.Physics;

/// <summary>
/// Adds the shape of a collider to the solver. The shape becomes part of the collider's body or, if there is none, of a
/// separate body that stands still.
/// </summary>
sealed class SolverPart(Collider owner)
{
    SolverBody? holder; // the solver's body to which the shape belongs
    SolverBody? staticBody; // the separate body, if the collider belongs to no RigidBody
    JVector offset;
    JQuaternion offsetTurn;

    public Solid? Solid { get; private set; }

    /// <summary>Adds the shape, or moves it to the current position of the collider.</summary>
    public void Update(RigidBodyShape form)
    {
        if (owner.Body?.Solver is { } solverBody)
        {
            AttachTo(owner.Body, solverBody, form);
        }
        else
        {
            PlaceAsStatic(form);
        }
    }

    /// <summary>
    /// Removes the shape. If it were only ignored, bodies that rest on it would stay asleep in the air.
    /// </summary>
    public void Release()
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
            holder.RemoveShape(Solid!, MassInertiaUpdateMode.Preserve);
        }
        holder = null;
        staticBody = null;
        Solid = null;
    }

    void AttachTo(RigidBody body, SolverBody wanted, RigidBodyShape form)
    {
        var (middle, turn) = body.WorldCentreOfMass();
        var inverse = JQuaternion.Conjugate(turn);
        var relative = JVector.Transform(owner.Place - middle, inverse);
        var relativeTurn = inverse * owner.Turn;
        if (holder == wanted)
        {
            if ((relative - offset).LengthSquared() < 1e-6f && MathF.Abs(Dot(relativeTurn, offsetTurn)) > .99999f)
            {
                return;
            }
            Solid!.Place(relative, relativeTurn);
        }
        else
        {
            Release();
            Solid = new(owner, form, relative, relativeTurn);
            holder = wanted;
            holder.AddShape(Solid, MassInertiaUpdateMode.Preserve);
            body.ShapesChanged();
        }
        offset = relative;
        offsetTurn = relativeTurn;
    }

    void PlaceAsStatic(RigidBodyShape form)
    {
        if (holder == null || holder != staticBody)
        {
            Release();
            Solid = new(owner, form, JVector.Zero, JQuaternion.Identity);
            staticBody = holder = Simulation.Solver.CreateRigidBody();
            staticBody.MotionType = MotionType.Static;
            staticBody.AddShape(Solid, MassInertiaUpdateMode.Preserve);
        }
        if (staticBody.Position != owner.Place)
        {
            staticBody.Position = owner.Place;
        }
        if (!staticBody.Orientation.Equals(owner.Turn))
        {
            staticBody.Orientation = owner.Turn;
        }
    }

    static float Dot(JQuaternion a, JQuaternion b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z + a.W * b.W;
}
