using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverWorld = Jitter2.World;

namespace Engine.Physics;

/// <summary>
/// Moves all bodies by one step and then says who met whom. The solver finds contacts and bounces; flight, thin obstacles
/// at speed, surfaces and zones are ours.
/// </summary>
static class Simulation
{
    /// <summary>How deep a swept sphere is left in the surface that stops it.</summary>
    const float Skin = .002f;

    static readonly List<RigidBody> bodies = [];
    static readonly List<Collider> colliders = [];
    static readonly List<Touch> touches = [];
    static readonly Filter filter = new();

    // Made once: a lambda written at the call would allocate every time.
    static readonly DynamicTree.SweepCastFilterPre mayStop = p =>
        p is Solid s
        && s.Owner.Body != sweeping
        && Physics.Meet(s.Owner.Object.Layer, sweeping!.SweptSphere!.Object.Layer);

    // Time 0 means that they touch already, as the ground and a rolling sphere: the solver has dealt with that, unless the
    // other body has only just run into the sphere's starting point.
    static readonly DynamicTree.SweepCastFilterPost stops = r =>
        r.Lambda > 0
            ? JVector.Dot(r.Normal, sweeping!.Solver!.Velocity) > 1
            : RanInto(sweeping!, ((Solid)r.Entity!).Owner);
    static SolverWorld? solver;
    static RigidBody? sweeping;

    static Simulation()
    {
        World.BeforeSteps += static () =>
        {
            foreach (var b in bodies)
            {
                if (b.Drawn && b.Untouched)
                {
                    b.Show(1);
                }
            }
        };
        World.PhysicsStep += Step;
        World.AfterSteps += static () =>
        {
            foreach (var b in bodies)
            {
                if (b.Drawn && b.Untouched)
                {
                    b.Show(World.StepShare);
                }
            }
        };
    }

    public static List<Collider> Colliders => colliders;

    public static SolverWorld Solver
    {
        get
        {
            if (solver != null)
            {
                return solver;
            }
            solver = new() { Gravity = JVector.Zero };
            // Even on one thread the regular solver's order hangs on a hash that is seeded anew in each process.
            solver.SolveMode = SolveMode.Deterministic;
            solver.BroadPhaseFilter = filter;
            solver.NarrowPhaseFilter = filter;
            return solver;
        }
    }

    public static void Join(RigidBody body)
    {
        bodies.Add(body);
        Transform.Groupings++;
    }

    public static void Leave(RigidBody body)
    {
        bodies.Remove(body);
        Transform.Groupings++;
        foreach (var c in colliders)
        {
            if (c.Body == body)
            {
                c.Release();
            }
        }
        Solver.Remove(body.Solver!);
        CloseWhenEmpty();
    }

    public static void Join(Collider collider)
    {
        collider.Moved = true;
        colliders.Add(collider);
    }

    public static void Leave(Collider collider)
    {
        Forget(collider);
        collider.Release();
        colliders.Remove(collider);
        CloseWhenEmpty();
    }

    /// <summary>Each scene begins with a solver of its own, so that the same scene plays the same.</summary>
    static void CloseWhenEmpty()
    {
        if (bodies.Count > 0 || colliders.Count > 0)
        {
            return;
        }
        solver?.Dispose();
        solver = null;
        sweeping = null;
        Contacts.Clear();
    }

    /// <summary>Drops a collider's overlaps without exit events; those that still exist when it returns enter again.</summary>
    public static void Forget(Collider gone)
    {
        gone.Inside.Clear();
        foreach (var c in colliders)
        {
            c.Forget(gone);
        }
    }

    static void Step()
    {
        if (solver == null)
        {
            return;
        }
        float dt = Time.FixedStep;
        foreach (var c in colliders)
        {
            c.Locate();
        }
        foreach (var c in colliders)
        {
            c.Settle();
        }
        foreach (var b in bodies)
        {
            b.Follow();
        }
        var gravity = Physics.Gravity.ToSolver();
        foreach (var b in bodies)
        {
            b.Push(dt, gravity);
        }

        touches.Clear();
        solver.Step(dt, multiThread: false);
        // The solver finds them in an order that differs from process to process.
        touches.Sort(static (x, y) => (x.A.Id, x.B.Id).CompareTo((y.A.Id, y.B.Id)));

        foreach (var b in bodies)
        {
            if (b is { Continuous: true, IsKinematic: false, IsSleeping: false })
            {
                StopAtObstacle(b);
            }
            b.Settle();
        }
        foreach (var c in colliders)
        {
            c.Locate();
        }
        Contacts.Judge(colliders);
        Contacts.Report(touches);
    }

    /// <summary>
    /// Takes a fast sphere back to the first thing in its way, its speed untouched: the next step's solver meets a plain
    /// contact and bounces it. (The solver's own continuous mode brakes it in front of the surface: no bounce is left.)
    /// </summary>
    static void StopAtObstacle(RigidBody b)
    {
        if (FindSweptSphere(b) is not { } sphere)
        {
            return;
        }
        float radius = ((SphereShape)sphere.Form!).Radius;
        var motion = b.Solver!.Position - b.From;
        if (motion.LengthSquared() < .01f * radius * radius)
        {
            return;
        }
        sweeping = b;
        // The swept sphere is a little smaller, so that the real one ends inside the surface, where the solver sees it.
        if (
            solver!.DynamicTree.SweepCastSphere(
                radius - Skin,
                b.From,
                motion,
                1,
                mayStop,
                stops,
                out _,
                out _,
                out _,
                out _,
                out float time
            )
        )
        {
            b.Solver.Position = b.From + motion * time;
            if (b.UseGravity)
            {
                b.Solver.Data.Velocity -= Physics.Gravity.ToSolver() * (Time.FixedStep * (1 - time));
            }
            b.Stopped = true;
        }
    }

    static SphereCollider? FindSweptSphere(RigidBody b)
    {
        if (b.SweptSphere is { Solid: not null } known && known.Body == b)
        {
            return known;
        }
        b.SweptSphere = null;
        foreach (var c in colliders)
        {
            if (c is SphereCollider { Solid: not null } s && s.Body == b)
            {
                return b.SweptSphere = s;
            }
        }
        return null;
    }

    static bool RanInto(RigidBody sphere, Collider c)
    {
        if (c.Body is not { Solver: { } other } body)
        {
            return false;
        }
        JVector toOther = body.From - sphere.From;
        JVector closing = sphere.Solver!.Position - sphere.From - (other.Position - body.From);
        return JVector.Dot(toOther, closing) > 0
            && !NarrowPhase.Overlap(
                sphere.SweptSphere!.Solid!,
                c.Solid!,
                JQuaternion.Identity,
                body.FromTurn,
                sphere.From,
                body.From
            );
    }

    /// <summary>The common centre of a body's solids in its own axes; none while it has none.</summary>
    public static Vector3? MiddleOf(RigidBody body)
    {
        Vector3 sum = default;
        float whole = 0;
        foreach (var c in colliders)
        {
            if (c.Body != body || c.IsTrigger || c.Form == null)
            {
                continue;
            }
            c.Form.CalculateMassInertia(out _, out _, out float part);
            sum += c.Place.ToGame() * part;
            whole += part;
        }
        if (whole == 0)
        {
            return null;
        }
        return Vector3.Transform(sum / whole - body.Transform.Position, Quaternion.Conjugate(body.Transform.Rotation));
    }

    /// <summary>From a point to the nearest of a body's solids.</summary>
    public static float DistanceTo(RigidBody body, Vector3 point)
    {
        float nearest = float.MaxValue;
        foreach (var c in colliders)
        {
            if (c.Body != body || c.IsTrigger)
            {
                continue;
            }
            c.Locate();
            if (c.Form == null)
            {
                continue;
            }
            bool apart = NarrowPhase.Distance(
                SupportPrimitives.CreatePoint(),
                c.Form,
                JQuaternion.Identity,
                c.Turn,
                point.ToSolver(),
                c.Place,
                out _,
                out _,
                out _,
                out float distance
            );
            nearest = MathF.Min(nearest, apart ? distance : 0);
        }
        return nearest;
    }

    sealed class Filter : IBroadPhaseFilter, INarrowPhaseFilter
    {
        bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
            Physics.Meet(((Solid)a).Owner.Object.Layer, ((Solid)b).Owner.Object.Layer);

        bool INarrowPhaseFilter.Filter(
            RigidBodyShape a,
            RigidBodyShape b,
            ref JVector pointA,
            ref JVector pointB,
            ref JVector normal,
            ref float depth
        )
        {
            Collider ca = ((Solid)a).Owner;
            Collider cb = ((Solid)b).Owner;
            if (!solver!.GetArbiter(a.ShapeId, b.ShapeId, out var contact))
            {
                solver.GetOrCreateArbiter(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, out contact);
                RigidBodyData da = a.RigidBody.Data;
                RigidBodyData db = b.RigidBody.Data;
                var relative =
                    db.Velocity
                    + db.AngularVelocity % (pointB - db.Position) // % is the cross product
                    - da.Velocity
                    - da.AngularVelocity % (pointA - da.Position);
                touches.Add(new(ca, cb, ((pointA + pointB) * .5f).ToGame(), normal.ToGame(), relative.ToGame()));
            }
            // The solver itself would take the larger value of the two bodies. It reads these fields when it adds the
            // contact points, right after this call.
            ref var data = ref contact.Handle.Data;
            Surface sa = ca.Surface;
            Surface sb = cb.Surface;
            data.Restitution = Surface.Mix(sa.Bounciness, sb.Bounciness, sa.BounceCombine, sb.BounceCombine);
            data.Friction = Surface.Mix(sa.Friction, sb.Friction, sa.FrictionCombine, sb.FrictionCombine);
            return true;
        }
    }
}
