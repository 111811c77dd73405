using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// Finds trigger and contact events and reports them. Events are stored during the physics step and reported
/// afterwards, so that listeners may move, disable and destroy anything.
/// </summary>
static class Contacts
{
    enum Kind
    {
        Enter,
        Stay,
        Exit,
    }

    /// <param name="Time">
    /// Fraction (0 to 1) of the step after which the colliders met. Events are sorted by it: if a ball flies through
    /// two triggers, the nearer one is told first.
    /// </param>
    readonly record struct TriggerReport(
        Collider Trigger,
        Collider Other,
        Kind Kind,
        float Time,
        TestedPosition TriggerPosition,
        TestedPosition OtherPosition
    );

    static readonly List<TriggerReport> reports = [];
    static readonly List<Collider> movers = [];
    static long step;

    /// <summary>Drops all references to the colliders of the last step.</summary>
    public static void Clear()
    {
        reports.Clear();
        movers.Clear();
    }

    public static void FindTriggerEvents(List<Collider> colliders)
    {
        step++;
        Clear();
        for (int i = 0; i < colliders.Count; i++)
        {
            if (colliders[i].Moved)
            {
                movers.Add(colliders[i]);
            }
        }
        for (int i = 0; i < colliders.Count; i++)
        {
            var trigger = colliders[i];
            if (!trigger.IsTrigger)
            {
                continue;
            }
            // A trigger that hasn't moved only needs a test with colliders that have.
            var others = trigger.Moved ? colliders : movers;
            if (trigger.Form != null)
            {
                var path = Path(trigger);
                var box = SweptBox(trigger.Box, path);
                for (int j = 0; j < others.Count; j++)
                {
                    TestOverlap(trigger, path, box, others[j]);
                }
            }
            FindStaysAndExits(trigger);
        }
        foreach (var mover in movers)
        {
            mover.Moved = false;
        }
    }

    /// <summary>Reports stay and exit events for the overlaps that this step's tests have not confirmed.</summary>
    static void FindStaysAndExits(Collider trigger)
    {
        for (int j = 0; j < trigger.Overlaps.Count; j++)
        {
            var overlap = trigger.Overlaps[j];
            if (overlap.Step == step)
            {
                continue;
            }
            // A collider without size counts as disabled, and colliders of the same body never meet.
            bool valid = trigger.Form != null && overlap.Other.Form != null && MayMeet(trigger, overlap.Other);
            bool inside = valid && !trigger.Moved && !overlap.Other.Moved;
            if (!inside)
            {
                trigger.Overlaps.RemoveAt(j--);
            }
            if (valid)
            {
                Add(trigger, overlap.Other, inside ? Kind.Stay : Kind.Exit, time: 0);
            }
        }
    }

    static bool MayMeet(Collider trigger, Collider other) =>
        Physics.Meet(trigger.Object.Layer, other.Object.Layer) && trigger.Body != other.Body;

    static void TestOverlap(Collider trigger, JVector triggerPath, in JBoundingBox triggerBox, Collider other)
    {
        if (
            other == trigger
            || other.Form == null
            || (other.IsTrigger && other.Id < trigger.Id)
            || !MayMeet(trigger, other)
        )
        {
            return;
        }
        var otherPath = Path(other);
        if (JBoundingBox.Disjoint(triggerBox, SweptBox(other.Box, otherPath)))
        {
            return;
        }
        float time = 0;
        if (triggerPath == JVector.Zero && otherPath == JVector.Zero)
        {
            if (!NarrowPhase.Overlap(trigger.Form!, other.Form, trigger.Turn, other.Turn, trigger.Place, other.Place))
            {
                return;
            }
        }
        else if (
            !NarrowPhase.Sweep(
                trigger.Form!,
                other.Form,
                trigger.Turn,
                other.Turn,
                trigger.Place - triggerPath,
                other.Place - otherPath,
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
                trigger.Overlaps[i] = new(other, step);
                Add(trigger, other, Kind.Stay, time: 0);
                return;
            }
        }
        trigger.Overlaps.Add(new(other, step));
        Add(trigger, other, Kind.Enter, time);
    }

    /// <summary>
    /// Returns how far a collider with continuous collision detection has moved in this step; zero for all others.
    /// </summary>
    static JVector Path(Collider other) =>
        other.Body is { Continuous: true, IsKinematic: false, Solver: { } solver } body
            ? solver.Position - body.LastPosition
            : JVector.Zero;

    static JBoundingBox SweptBox(JBoundingBox box, JVector path)
    {
        box.Min -= JVector.Max(path, JVector.Zero);
        box.Max -= JVector.Min(path, JVector.Zero);
        return box;
    }

    static void Add(Collider trigger, Collider other, Kind kind, float time)
    {
        var report = new TriggerReport(trigger, other, kind, time, new(trigger), new(other));
        int i = reports.Count;
        reports.Add(report);
        for (; i > 0 && reports[i - 1].Time > time; i--)
        {
            reports[i] = reports[i - 1];
        }
        reports[i] = report;
    }

    public static void Report(List<Touch> touches)
    {
        for (int i = 0; i < touches.Count; i++)
        {
            touches[i] = touches[i].WithPositions();
        }
        for (int i = 0; i < reports.Count; i++)
        {
            var report = reports[i];
            if (!report.Trigger.IsActiveAndEnabled || !report.Other.IsActiveAndEnabled)
            {
                continue;
            }
            if (!report.TriggerPosition.IsUnchanged || !report.OtherPosition.IsUnchanged)
            {
                // An earlier listener has moved one of the two colliders, so the next step tests them again.
                if (report.Kind == Kind.Enter)
                {
                    report.Trigger.Forget(report.Other);
                }
                else if (report.Kind == Kind.Exit)
                {
                    report.Trigger.Overlaps.Add(new(report.Other, step));
                }
                continue;
            }
            Notify(report.Trigger, report.Other, report.Kind);
            if (report.Other.IsActiveAndEnabled)
            {
                Notify(report.Other, report.Trigger, report.Kind);
            }
        }
        for (int i = 0; i < touches.Count; i++)
        {
            var touch = touches[i];
            if (!touch.IsStillValid)
            {
                continue;
            }
            Notify(new(touch.A, touch.B, touch.Point, -touch.Normal, -touch.Velocity));
            if (touch.IsStillValid)
            {
                Notify(new(touch.B, touch.A, touch.Point, touch.Normal, touch.Velocity));
            }
        }
    }

    static void Notify(Collider own, Collider other, Kind kind)
    {
        Notify(own.Object, own, other, kind);
        if (own.Body is { } body && body.Object != own.Object)
        {
            Notify(body.Object, own, other, kind);
        }
    }

    static void Notify(SceneObject receiver, Collider own, Collider other, Kind kind)
    {
        var components = receiver.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not ITriggerListener listener || components[i].IsDestroyed)
            {
                continue;
            }
            if (kind == Kind.Enter)
            {
                listener.OnTriggerEnter(own, other);
            }
            else if (kind == Kind.Exit)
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
        Notify(contact.Own.Object, contact);
        if (contact.Own.Body is { } body && body.Object != contact.Own.Object)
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
