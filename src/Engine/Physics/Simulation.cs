using System.Reflection;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverWorld = Jitter2.World;

namespace Engine.Physics;

/// <summary>
/// Moves all bodies by one step and then reports contacts and triggers. The solver finds contacts and bounces; drag,
/// gravity, continuous collision, surfaces and triggers are handled here.
/// </summary>
static class Simulation
{
    /// <summary>How deep a swept sphere is left in the surface that stops it.</summary>
    const float Skin = .002f;

    static readonly List<RigidBody> bodies = [];
    static readonly List<Touch> touches = [];
    static readonly Filter filter = new();

    // Made once: a lambda written at the call would allocate every time.
    static readonly DynamicTree.SweepCastFilterPre mayStop = proxy =>
        proxy is Solid candidate
        && candidate.Owner.Body != sweeping
        && Physics.Meet(candidate.Owner.Object.Layer, sweeping!.SweptSphere!.Object.Layer);

    // Time 0 means that they touch already, as the ground and a rolling sphere: the solver has dealt with that, unless the
    // other body has only just run into the sphere's starting point.
    static readonly DynamicTree.SweepCastFilterPost stops = hit =>
        hit.Lambda > 0
            ? JVector.Dot(hit.Normal, sweeping!.Solver!.Velocity) > 1
            : RanInto(sweeping!, ((Solid)hit.Entity!).Owner);
    static SolverWorld? solver;
    static RigidBody? sweeping;

    static Simulation()
    {
        World.BeforeSteps += static () =>
        {
            foreach (var body in bodies)
            {
                if (body.IsInterpolated && body.IsWhereShown)
                {
                    body.Show(1);
                }
            }
        };
        World.PhysicsStep += Step;
        World.AfterSteps += static () =>
        {
            foreach (var body in bodies)
            {
                if (body.IsInterpolated && body.IsWhereShown)
                {
                    body.Show(World.StepShare);
                }
            }
        };
    }

    public static List<Collider> Colliders { get; } = [];

    public static SolverWorld Solver
    {
        get
        {
            if (solver != null)
            {
                return solver;
            }
            solver = new() { Gravity = JVector.Zero };
            // Even on one thread the regular solver's order depends on a hash that is seeded anew in each process.
            solver.SolveMode = SolveMode.Deterministic;
            solver.BroadPhaseFilter = filter;
            solver.NarrowPhaseFilter = filter;
            LeaveRoomForPairs(solver.DynamicTree, 1024);
            return solver;
        }
    }

    /// <summary>
    /// The solver has room for 16,384 pairs of shapes that may touch, and searches all of it in each step: a seventh of a
    /// match without a window. A match has some thirty. Once half of the room is taken, the solver returns to its own size.
    /// </summary>
    static void LeaveRoomForPairs(DynamicTree tree, int count)
    {
        var pairs = typeof(DynamicTree)
            .GetField("potentialPairs", BindingFlags.Instance | BindingFlags.NonPublic)!
            .GetValue(tree)!;
        var room = pairs.GetType().GetField("Slots")!;
        room.SetValue(pairs, Array.CreateInstance(room.FieldType.GetElementType()!, count));
    }

    public static void Join(RigidBody body)
    {
        bodies.Add(body);
        Transform.HierarchyVersion++;
    }

    public static void Leave(RigidBody body)
    {
        bodies.Remove(body);
        Transform.HierarchyVersion++;
        foreach (var collider in Colliders)
        {
            if (collider.Body == body)
            {
                collider.Release();
            }
        }
        Solver.Remove(body.Solver!);
        CloseWhenEmpty();
    }

    public static void Join(Collider collider)
    {
        collider.Moved = true;
        Colliders.Add(collider);
    }

    public static void Leave(Collider collider)
    {
        Forget(collider);
        collider.Release();
        Colliders.Remove(collider);
        CloseWhenEmpty();
    }

    /// <summary>Each scene begins with a solver of its own, so that the same scene plays the same.</summary>
    static void CloseWhenEmpty()
    {
        if (bodies.Count > 0 || Colliders.Count > 0)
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
        gone.Overlaps.Clear();
        foreach (var collider in Colliders)
        {
            collider.Forget(gone);
        }
    }

    static void Step()
    {
        if (solver == null)
        {
            return;
        }
        float seconds = Time.FixedStep;
        foreach (var collider in Colliders)
        {
            collider.Locate();
        }
        foreach (var collider in Colliders)
        {
            collider.UpdateSolver();
        }
        foreach (var body in bodies)
        {
            body.FollowTransform();
        }
        var gravity = Physics.Gravity.ToSolver();
        foreach (var body in bodies)
        {
            body.ApplyDragAndGravity(seconds, gravity);
        }

        touches.Clear();
        solver.Step(seconds, multiThread: false);
        // The solver finds them in an order that differs from process to process.
        touches.Sort(static (x, y) => (x.A.Id, x.B.Id).CompareTo((y.A.Id, y.B.Id)));

        foreach (var body in bodies)
        {
            if (body is { Continuous: true, IsKinematic: false, IsSleeping: false })
            {
                StopAtObstacle(body);
            }
            body.FinishStep();
        }
        foreach (var collider in Colliders)
        {
            collider.Locate();
        }
        Contacts.FindTriggerEvents(Colliders);
        Contacts.Report(touches);
    }

    /// <summary>
    /// Takes a fast sphere back to the first thing in its way, its speed untouched: the next step's solver meets a plain
    /// contact and bounces it. (The solver's own continuous mode brakes it in front of the surface: no bounce is left.)
    /// </summary>
    static void StopAtObstacle(RigidBody body)
    {
        if (FindSweptSphere(body) is not { } sphere)
        {
            return;
        }
        float radius = ((SphereShape)sphere.Form!).Radius;
        var motion = body.Solver!.Position - body.LastPosition;
        if (motion.LengthSquared() < .01f * radius * radius)
        {
            return;
        }
        sweeping = body;
        // The swept sphere is a little smaller, so that the real one ends inside the surface, where the solver sees it.
        if (
            solver!.DynamicTree.SweepCastSphere(
                radius - Skin,
                body.LastPosition,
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
            body.Solver.Position = body.LastPosition + motion * time;
            if (body.UseGravity)
            {
                body.Solver.Data.Velocity -= Physics.Gravity.ToSolver() * (Time.FixedStep * (1 - time));
            }
            body.Stopped = true;
        }
    }

    static SphereCollider? FindSweptSphere(RigidBody body)
    {
        if (body.SweptSphere is { Solid: not null } known && known.Body == body)
        {
            return known;
        }
        body.SweptSphere = null;
        foreach (var collider in Colliders)
        {
            if (collider is SphereCollider { Solid: not null } candidate && candidate.Body == body)
            {
                return body.SweptSphere = candidate;
            }
        }
        return null;
    }

    static bool RanInto(RigidBody sphere, Collider collider)
    {
        if (collider.Body is not { Solver: { } other } body)
        {
            return false;
        }
        JVector toOther = body.LastPosition - sphere.LastPosition;
        JVector closing = sphere.Solver!.Position - sphere.LastPosition - (other.Position - body.LastPosition);
        return JVector.Dot(toOther, closing) > 0
            && !NarrowPhase.Overlap(
                sphere.SweptSphere!.Solid!,
                collider.Solid!,
                JQuaternion.Identity,
                body.LastRotation,
                sphere.LastPosition,
                body.LastPosition
            );
    }

    /// <summary>The common centre of a body's solids in its own axes; none while it has none.</summary>
    public static Vector3? CentreOfMassOf(RigidBody body)
    {
        Vector3 sum = default;
        float totalMass = 0;
        foreach (var collider in Colliders)
        {
            if (collider.Body != body || collider.IsTrigger || collider.Form == null)
            {
                continue;
            }
            collider.Form.CalculateMassInertia(out _, out _, out float mass);
            sum += collider.Place.ToGame() * mass;
            totalMass += mass;
        }
        if (totalMass == 0)
        {
            return null;
        }
        return Vector3.Transform(
            sum / totalMass - body.Transform.Position,
            Quaternion.Conjugate(body.Transform.Rotation)
        );
    }

    /// <summary>From a point to the nearest of a body's solids.</summary>
    public static float DistanceTo(RigidBody body, Vector3 point)
    {
        float nearest = float.MaxValue;
        foreach (var collider in Colliders)
        {
            if (collider.Body != body || collider.IsTrigger)
            {
                continue;
            }
            collider.Locate();
            if (collider.Form == null)
            {
                continue;
            }
            bool apart = NarrowPhase.Distance(
                SupportPrimitives.CreatePoint(),
                collider.Form,
                JQuaternion.Identity,
                collider.Turn,
                point.ToSolver(),
                collider.Place,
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
            Collider colliderA = ((Solid)a).Owner;
            Collider colliderB = ((Solid)b).Owner;
            if (!solver!.GetArbiter(a.ShapeId, b.ShapeId, out var contact))
            {
                solver.GetOrCreateArbiter(a.ShapeId, b.ShapeId, a.RigidBody, b.RigidBody, out contact);
                RigidBodyData bodyA = a.RigidBody.Data;
                RigidBodyData bodyB = b.RigidBody.Data;
                var relative =
                    bodyB.Velocity
                    + bodyB.AngularVelocity % (pointB - bodyB.Position) // % is the cross product
                    - bodyA.Velocity
                    - bodyA.AngularVelocity % (pointA - bodyA.Position);
                touches.Add(
                    new(colliderA, colliderB, ((pointA + pointB) * .5f).ToGame(), normal.ToGame(), relative.ToGame())
                );
            }
            // The solver itself would take the larger value of the two bodies. It reads these fields when it adds the
            // contact points, right after this call.
            ref var data = ref contact.Handle.Data;
            Surface surfaceA = colliderA.Surface;
            Surface surfaceB = colliderB.Surface;
            data.Restitution = Surface.Mix(
                surfaceA.Bounciness,
                surfaceB.Bounciness,
                surfaceA.BounceCombine,
                surfaceB.BounceCombine
            );
            data.Friction = Surface.Mix(
                surfaceA.Friction,
                surfaceB.Friction,
                surfaceA.FrictionCombine,
                surfaceB.FrictionCombine
            );
            return true;
        }
    }
}
