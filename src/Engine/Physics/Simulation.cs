using System.Reflection;
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;
using SolverWorld = Jitter2.World;

namespace Engine.Physics;

/// <summary>
/// Moves all bodies by one physics step, then reports contacts and triggers. The solver finds contacts and computes
/// bounces. Drag, gravity, continuous collision detection, surfaces and triggers are handled here.
/// </summary>
static class Simulation
{
    /// <summary>Depth in units by which a fast sphere is left inside the surface that stops it.</summary>
    const float SweepMargin = .002f;

    static readonly List<RigidBody> bodies = [];
    static readonly List<ContactPair> newContacts = [];
    static readonly ContactFilter contactFilter = new();

    // Selects the colliders that can stop a fast sphere. Stored here, since a lambda written at the call would be allocated
    // every time.
    static readonly DynamicTree.SweepCastFilterPre canColliderStopSweep = proxy =>
        proxy is ColliderShape candidate
        && candidate.Owner.Body != sweptBody
        && Physics.LayersCollide(candidate.Owner.Object.Layer, sweptBody!.SweptSphere!.Object.Layer);

    // Selects the hits that stop the sphere. If Lambda is 0, the sphere touched the collider already before the step, like a
    // ball that rolls on the ground. The solver handles such a contact, unless the other body has just moved there.
    static readonly DynamicTree.SweepCastFilterPost doesHitStopSweep = hit =>
        hit.Lambda > 0
            ? JVector.Dot(hit.Normal, sweptBody!.SolverBody!.Velocity) > 1
            : HasJustHit(sweptBody!, ((ColliderShape)hit.Entity!).Owner);
    static SolverWorld? solver;
    static RigidBody? sweptBody;

    static Simulation()
    {
        World.BeforeFixedSteps += static () =>
        {
            foreach (var body in bodies)
            {
                if (body.IsInterpolated && body.IsAtShownPosition)
                {
                    body.Show(1);
                }
            }
        };
        World.PhysicsStep += Step;
        World.AfterFixedSteps += static () =>
        {
            foreach (var body in bodies)
            {
                if (body.IsInterpolated && body.IsAtShownPosition)
                {
                    body.Show(World.FixedStepFraction);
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
            // The results of the solver's regular mode differ from process to process, even on one thread, since its
            // order depends on a random hash.
            solver.SolveMode = SolveMode.Deterministic;
            solver.BroadPhaseFilter = contactFilter;
            solver.NarrowPhaseFilter = contactFilter;
            SetPairCapacity(solver.DynamicTree, 1024);
            return solver;
        }
    }

    /// <summary>
    /// Gives the solver a smaller table for pairs of shapes that may touch. A match has about thirty pairs, and searching
    /// the default 16,384 entries would take a seventh of its time. If the smaller table is half full, the solver returns to
    /// the default size.
    /// </summary>
    static void SetPairCapacity(DynamicTree tree, int count)
    {
        var pairs = typeof(DynamicTree)
            .GetField("potentialPairs", BindingFlags.Instance | BindingFlags.NonPublic)!
            .GetValue(tree)!;
        var room = pairs.GetType().GetField("Slots")!;
        room.SetValue(pairs, Array.CreateInstance(room.FieldType.GetElementType()!, count));
    }

    public static void Add(RigidBody body)
    {
        bodies.Add(body);
        Transform.HierarchyVersion++;
    }

    public static void Remove(RigidBody body)
    {
        bodies.Remove(body);
        Transform.HierarchyVersion++;
        foreach (var collider in Colliders)
        {
            if (collider.Body == body)
            {
                collider.RemoveFromSolver();
            }
        }
        Solver.Remove(body.SolverBody!);
        DisposeSolverWhenEmpty();
    }

    public static void Add(Collider collider)
    {
        collider.HasMoved = true;
        Colliders.Add(collider);
    }

    public static void Remove(Collider collider)
    {
        ForgetOverlaps(collider);
        collider.RemoveFromSolver();
        Colliders.Remove(collider);
        DisposeSolverWhenEmpty();
    }

    /// <summary>
    /// Disposes of the solver when a scene has ended. Each scene begins with a new solver, so that the same scene
    /// always plays the same way.
    /// </summary>
    static void DisposeSolverWhenEmpty()
    {
        if (bodies.Count > 0 || Colliders.Count > 0)
        {
            return;
        }
        solver?.Dispose();
        solver = null;
        sweptBody = null;
        CollisionEvents.Clear();
    }

    /// <summary>
    /// Forgets all overlaps of a collider without exit events. If the collider returns and overlaps others, new enter
    /// events are reported.
    /// </summary>
    public static void ForgetOverlaps(Collider removed)
    {
        removed.Overlaps.Clear();
        foreach (var collider in Colliders)
        {
            collider.ForgetOverlap(removed);
        }
    }

    static void Step()
    {
        if (solver == null)
        {
            return;
        }
        float seconds = Time.FixedStepSeconds;
        foreach (var collider in Colliders)
        {
            collider.UpdatePlacement();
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

        newContacts.Clear();
        solver.Step(seconds, multiThread: false);
        // Sorted, since the solver finds contacts in an order that differs from process to process.
        newContacts.Sort(static (x, y) => (x.A.Id, x.B.Id).CompareTo((y.A.Id, y.B.Id)));

        foreach (var body in bodies)
        {
            if (body is { UsesContinuousDetection: true, IsKinematic: false, IsSleeping: false })
            {
                StopAtObstacle(body);
            }
            body.FinishStep();
        }
        foreach (var collider in Colliders)
        {
            collider.UpdatePlacement();
        }
        CollisionEvents.FindTriggerEvents(Colliders);
        CollisionEvents.NotifyListeners(newContacts);
    }

    /// <summary>
    /// Moves a fast sphere back to the first obstacle in its path, but keeps its speed, so that the solver lets it bounce in
    /// the next step. The solver's own continuous mode would brake the sphere, and it wouldn't bounce.
    /// </summary>
    static void StopAtObstacle(RigidBody body)
    {
        if (FindSweptSphere(body) is not { } sphere)
        {
            return;
        }
        float radius = ((SphereShape)sphere.Shape!).Radius;
        var motion = body.SolverBody!.Position - body.LastPosition;
        if (motion.LengthSquared() < .01f * radius * radius)
        {
            return;
        }
        sweptBody = body;
        // The sphere is tested a little smaller than it is. So it ends slightly inside the surface, where the solver detects
        // the contact.
        if (
            solver!.DynamicTree.SweepCastSphere(
                radius - SweepMargin,
                body.LastPosition,
                motion,
                1,
                canColliderStopSweep,
                doesHitStopSweep,
                out _,
                out _,
                out _,
                out _,
                out float time
            )
        )
        {
            body.SolverBody.Position = body.LastPosition + motion * time;
            if (body.UseGravity)
            {
                body.SolverBody.Data.Velocity -= Physics.Gravity.ToSolver() * (Time.FixedStepSeconds * (1 - time));
            }
            body.WasStoppedByObstacle = true;
        }
    }

    static SphereCollider? FindSweptSphere(RigidBody body)
    {
        if (body.SweptSphere is { SolverShape: not null } known && known.Body == body)
        {
            return known;
        }
        body.SweptSphere = null;
        foreach (var collider in Colliders)
        {
            if (collider is SphereCollider { SolverShape: not null } candidate && candidate.Body == body)
            {
                return body.SweptSphere = candidate;
            }
        }
        return null;
    }

    static bool HasJustHit(RigidBody sphere, Collider collider)
    {
        if (collider.Body is not { SolverBody: { } other } body)
        {
            return false;
        }
        JVector toOther = body.LastPosition - sphere.LastPosition;
        JVector closing = sphere.SolverBody!.Position - sphere.LastPosition - (other.Position - body.LastPosition);
        return JVector.Dot(toOther, closing) > 0
            && !NarrowPhase.Overlap(
                sphere.SweptSphere!.SolverShape!,
                collider.SolverShape!,
                JQuaternion.Identity,
                body.LastRotation,
                sphere.LastPosition,
                body.LastPosition
            );
    }

    /// <summary>
    /// Returns the centre of mass of all solid colliders of a body, relative to the body. Null if there are none.
    /// </summary>
    public static Vector3? CentreOfMassOf(RigidBody body)
    {
        Vector3 sum = default;
        float totalMass = 0;
        foreach (var collider in Colliders)
        {
            if (collider.Body != body || collider.IsTrigger || collider.Shape == null)
            {
                continue;
            }
            collider.Shape.CalculateMassInertia(out _, out _, out float mass);
            sum += collider.Position.ToGame() * mass;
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

    /// <summary>Returns the distance from a point to the nearest solid collider of a body.</summary>
    public static float DistanceTo(RigidBody body, Vector3 point)
    {
        float nearest = float.MaxValue;
        foreach (var collider in Colliders)
        {
            if (collider.Body != body || collider.IsTrigger)
            {
                continue;
            }
            collider.UpdatePlacement();
            if (collider.Shape == null)
            {
                continue;
            }
            bool apart = NarrowPhase.Distance(
                SupportPrimitives.CreatePoint(),
                collider.Shape,
                JQuaternion.Identity,
                collider.Rotation,
                point.ToSolver(),
                collider.Position,
                out _,
                out _,
                out _,
                out float distance
            );
            nearest = MathF.Min(nearest, apart ? distance : 0);
        }
        return nearest;
    }

    sealed class ContactFilter : IBroadPhaseFilter, INarrowPhaseFilter
    {
        bool IBroadPhaseFilter.Filter(IDynamicTreeProxy a, IDynamicTreeProxy b) =>
            Physics.LayersCollide(((ColliderShape)a).Owner.Object.Layer, ((ColliderShape)b).Owner.Object.Layer);

        bool INarrowPhaseFilter.Filter(
            RigidBodyShape a,
            RigidBodyShape b,
            ref JVector pointA,
            ref JVector pointB,
            ref JVector normal,
            ref float depth
        )
        {
            Collider colliderA = ((ColliderShape)a).Owner;
            Collider colliderB = ((ColliderShape)b).Owner;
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
                newContacts.Add(
                    new(colliderA, colliderB, ((pointA + pointB) * .5f).ToGame(), normal.ToGame(), relative.ToGame())
                );
            }
            // Replaces the solver's own values, which are the larger friction and bounciness of the two bodies. The solver
            // reads these fields right after this call.
            ref var data = ref contact.Handle.Data;
            Surface surfaceA = colliderA.Surface;
            Surface surfaceB = colliderB.Surface;
            data.Restitution = Surface.CombineValues(
                surfaceA.Bounciness,
                surfaceB.Bounciness,
                surfaceA.BounceCombineRule,
                surfaceB.BounceCombineRule
            );
            data.Friction = Surface.CombineValues(
                surfaceA.Friction,
                surfaceB.Friction,
                surfaceA.FrictionCombineRule,
                surfaceB.FrictionCombineRule
            );
            return true;
        }
    }
}
