using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// Finds trigger and contact events and reports them. Events are stored during the physics step and reported
/// afterwards, so that listeners may move, disable and destroy anything.
/// </summary>
static class CollisionEvents
{
    enum EventKind
    {
        Enter,
        Stay,
        Exit,
    }

    /// <param name="Time">
    /// Fraction (0 to 1) of the step after which the colliders met. Events are sorted by this time: if a ball flies through
    /// two triggers, the nearer one is reported first.
    /// </param>
    readonly record struct TriggerReport(
        Collider Trigger,
        Collider Other,
        EventKind Kind,
        float Time,
        TestedPosition TriggerPosition,
        TestedPosition OtherPosition
    );

    static readonly List<TriggerReport> triggerReports = [];
    static readonly List<Collider> movedColliders = [];
    static long stepNumber;

    /// <summary>Drops all references to the colliders of the last step.</summary>
    public static void Clear()
    {
        triggerReports.Clear();
        movedColliders.Clear();
    }

    public static void FindTriggerEvents(List<Collider> colliders)
    {
        stepNumber++;
        Clear();
        for (int i = 0; i < colliders.Count; i++)
        {
            if (colliders[i].HasMoved)
            {
                movedColliders.Add(colliders[i]);
            }
        }
        for (int i = 0; i < colliders.Count; i++)
        {
            var trigger = colliders[i];
            if (!trigger.IsTrigger)
            {
                continue;
            }
            // A trigger that hasn't moved is tested only with colliders that have moved.
            var others = trigger.HasMoved ? colliders : movedColliders;
            if (trigger.Shape != null)
            {
                var path = MovementInStep(trigger);
                var box = SweptBox(trigger.BoundingBox, path);
                for (int j = 0; j < others.Count; j++)
                {
                    TestOverlap(trigger, path, box, others[j]);
                }
            }
            FindStaysAndExits(trigger);
        }
        foreach (var mover in movedColliders)
        {
            mover.HasMoved = false;
        }
    }

    /// <summary>Reports stay and exit events for earlier overlaps that this step's tests haven't found again.</summary>
    static void FindStaysAndExits(Collider trigger)
    {
        for (int j = 0; j < trigger.Overlaps.Count; j++)
        {
            var overlap = trigger.Overlaps[j];
            if (overlap.LastStepNumber == stepNumber)
            {
                continue;
            }
            // No event is reported if a collider has no size (it then counts as disabled) or if both belong to the same
            // body.
            bool valid = trigger.Shape != null && overlap.Other.Shape != null && CanOverlap(trigger, overlap.Other);
            bool inside = valid && !trigger.HasMoved && !overlap.Other.HasMoved;
            if (!inside)
            {
                trigger.Overlaps.RemoveAt(j--);
            }
            if (valid)
            {
                Add(trigger, overlap.Other, inside ? EventKind.Stay : EventKind.Exit, time: 0);
            }
        }
    }

    static bool CanOverlap(Collider trigger, Collider other) =>
        Physics.LayersCollide(trigger.Object.Layer, other.Object.Layer) && trigger.Body != other.Body;

    static void TestOverlap(Collider trigger, JVector triggerPath, in JBoundingBox triggerBox, Collider other)
    {
        if (
            other == trigger
            || other.Shape == null
            || (other.IsTrigger && other.Id < trigger.Id)
            || !CanOverlap(trigger, other)
        )
        {
            return;
        }
        var otherPath = MovementInStep(other);
        if (JBoundingBox.Disjoint(triggerBox, SweptBox(other.BoundingBox, otherPath)))
        {
            return;
        }
        float time = 0;
        if (triggerPath == JVector.Zero && otherPath == JVector.Zero)
        {
            if (
                !NarrowPhase.Overlap(
                    trigger.Shape!,
                    other.Shape,
                    trigger.Rotation,
                    other.Rotation,
                    trigger.Position,
                    other.Position
                )
            )
            {
                return;
            }
        }
        else if (
            !NarrowPhase.Sweep(
                trigger.Shape!,
                other.Shape,
                trigger.Rotation,
                other.Rotation,
                trigger.Position - triggerPath,
                other.Position - otherPath,
                triggerPath,
                otherPath,
                out _,
                out _,
                out _,
                out time
            )
            || time > 1
        )
        {
            return;
        }

        for (int i = 0; i < trigger.Overlaps.Count; i++)
        {
            if (trigger.Overlaps[i].Other == other)
            {
                trigger.Overlaps[i] = new(other, stepNumber);
                Add(trigger, other, EventKind.Stay, time: 0);
                return;
            }
        }
        trigger.Overlaps.Add(new(other, stepNumber));
        Add(trigger, other, EventKind.Enter, time);
    }

    /// <summary>
    /// Returns how far a collider with continuous collision detection has moved in this step; zero for all others.
    /// </summary>
    static JVector MovementInStep(Collider other) =>
        other.Body is { UsesContinuousDetection: true, IsKinematic: false, SolverBody: { } solver } body
            ? solver.Position - body.LastPosition
            : JVector.Zero;

    static JBoundingBox SweptBox(JBoundingBox box, JVector path)
    {
        box.Min -= JVector.Max(path, JVector.Zero);
        box.Max -= JVector.Min(path, JVector.Zero);
        return box;
    }

    static void Add(Collider trigger, Collider other, EventKind kind, float time)
    {
        var report = new TriggerReport(trigger, other, kind, time, new(trigger), new(other));
        int i = triggerReports.Count;
        triggerReports.Add(report);
        for (; i > 0 && triggerReports[i - 1].Time > time; i--)
        {
            triggerReports[i] = triggerReports[i - 1];
        }
        triggerReports[i] = report;
    }

    public static void NotifyListeners(List<ContactPair> newContacts)
    {
        for (int i = 0; i < newContacts.Count; i++)
        {
            newContacts[i] = newContacts[i].WithPositions();
        }
        for (int i = 0; i < triggerReports.Count; i++)
        {
            var report = triggerReports[i];
            if (!report.Trigger.IsActiveAndEnabled || !report.Other.IsActiveAndEnabled)
            {
                continue;
            }
            if (!report.TriggerPosition.IsUnchanged || !report.OtherPosition.IsUnchanged)
            {
                // An earlier listener has moved one of the two colliders. This event is dropped, and the next step tests
                // them again.
                if (report.Kind == EventKind.Enter)
                {
                    report.Trigger.ForgetOverlap(report.Other);
                }
                else if (report.Kind == EventKind.Exit)
                {
                    report.Trigger.Overlaps.Add(new(report.Other, stepNumber));
                }
                continue;
            }
            Notify(report.Trigger, report.Other, report.Kind);
            if (report.Other.IsActiveAndEnabled)
            {
                Notify(report.Other, report.Trigger, report.Kind);
            }
        }
        for (int i = 0; i < newContacts.Count; i++)
        {
            var touch = newContacts[i];
            if (!touch.IsStillValid)
            {
                continue;
            }
            Notify(new(touch.A, touch.B, touch.Point, -touch.Normal, -touch.RelativeVelocity));
            if (touch.IsStillValid)
            {
                Notify(new(touch.B, touch.A, touch.Point, touch.Normal, touch.RelativeVelocity));
            }
        }
    }

    static void Notify(Collider own, Collider other, EventKind kind)
    {
        Notify(own.Object, own, other, kind);
        if (own.Body is { } body && body.Object != own.Object)
        {
            Notify(body.Object, own, other, kind);
        }
    }

    static void Notify(SceneObject receiver, Collider own, Collider other, EventKind kind)
    {
        var components = receiver.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ITriggerListener listener || components[i].IsDestroyed)
            {
                continue;
            }
            if (kind == EventKind.Enter)
            {
                listener.OnTriggerEnter(own, other);
            }
            else if (kind == EventKind.Exit)
            {
                listener.OnTriggerExit(own, other);
            }
            else
            {
                listener.OnTriggerStay(own, other);
            }
        }
    }

    static void Notify(in Contact contact)
    {
        Notify(contact.OwnCollider.Object, contact);
        if (contact.OwnCollider.Body is { } body && body.Object != contact.OwnCollider.Object)
        {
            Notify(body.Object, contact);
        }
    }

    static void Notify(SceneObject receiver, in Contact contact)
    {
        var components = receiver.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is IContactListener listener && !components[i].IsDestroyed)
            {
                listener.OnContact(contact);
            }
        }
    }
}
