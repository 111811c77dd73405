using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>
/// Who is inside whom. Judged from overlaps after the step, never from what happened inside a frame, and told from a
/// buffer, so that listeners may move, hold, switch off and destroy whatever they like.
/// </summary>
static class Contacts
{
    enum Kind
    {
        Enter,
        Stay,
        Exit,
    }

    /// <param name="Time">Share of the step after which they met: the nearer trigger hears before the one behind it.</param>
    readonly record struct TriggerReport(
        Collider Trigger,
        Collider Other,
        Kind Kind,
        float Time,
        Stand TriggerStand,
        Stand OtherStand
    );

    static readonly List<TriggerReport> reports = [];
    static readonly List<Collider> movers = [];
    static long step;

    /// <summary>Lets go of the colliders of the last step.</summary>
    public static void Clear()
    {
        reports.Clear();
        movers.Clear();
    }

    public static void Judge(List<Collider> colliders)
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
            var t = colliders[i];
            if (!t.IsTrigger)
            {
                continue;
            }
            // Where neither has moved, nothing has changed.
            var others = t.Moved ? colliders : movers;
            if (t.Form != null)
            {
                for (int j = 0; j < others.Count; j++)
                {
                    Compare(t, others[j]);
                }
            }
            for (int j = 0; j < t.Inside.Count; j++)
            {
                var visit = t.Inside[j];
                if (visit.Step == step)
                {
                    continue;
                }
                // Too thin to be anything is as good as off, and the parts of one body never meet.
                bool valid = t.Form != null && visit.Who.Form != null && MayMeet(t, visit.Who);
                bool inside = valid && !t.Moved && !visit.Who.Moved;
                if (!inside)
                {
                    t.Inside.RemoveAt(j--);
                }
                if (valid)
                {
                    Add(t, visit.Who, inside ? Kind.Stay : Kind.Exit, 0);
                }
            }
        }
        foreach (var c in movers)
        {
            c.Moved = false;
        }
    }

    static bool MayMeet(Collider t, Collider c) =>
        (t.Body != null || c.Body != null) && t.Body != c.Body && Physics.Meet(t.Object.Layer, c.Object.Layer);

    static void Compare(Collider t, Collider c)
    {
        if (c == t || c.Form == null || (c.IsTrigger && c.Id < t.Id) || !MayMeet(t, c))
        {
            return;
        }
        var pathT = Path(t);
        var pathC = Path(c);
        if (JBoundingBox.Disjoint(Along(t.Box, pathT), Along(c.Box, pathC)))
        {
            return;
        }
        float time = 0;
        if (pathT == JVector.Zero && pathC == JVector.Zero)
        {
            if (!NarrowPhase.Overlap(t.Form!, c.Form, t.Turn, c.Turn, t.Place, c.Place))
            {
                return;
            }
        }
        else if (
            !NarrowPhase.Sweep(
                t.Form!,
                c.Form,
                t.Turn,
                c.Turn,
                t.Place - pathT,
                c.Place - pathC,
                pathT,
                pathC,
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

        for (int i = 0; i < t.Inside.Count; i++)
        {
            if (t.Inside[i].Who == c)
            {
                t.Inside[i] = new(c, step);
                Add(t, c, Kind.Stay, 0);
                return;
            }
        }
        t.Inside.Add(new(c, step));
        Add(t, c, Kind.Enter, time);
    }

    /// <summary>The path of a fast sphere in this step; none for everybody else.</summary>
    static JVector Path(Collider c) =>
        c.Body is { Continuous: true, IsKinematic: false, Solver: { } solver } body
            ? solver.Position - body.From
            : JVector.Zero;

    static JBoundingBox Along(JBoundingBox box, JVector path)
    {
        box.Min -= JVector.Max(path, JVector.Zero);
        box.Max -= JVector.Min(path, JVector.Zero);
        return box;
    }

    static void Add(Collider t, Collider c, Kind kind, float time)
    {
        var report = new TriggerReport(t, c, kind, time, new(t), new(c));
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
            touches[i] = touches[i].Judged();
        }
        for (int i = 0; i < reports.Count; i++)
        {
            var r = reports[i];
            if (!r.Trigger.IsActiveAndEnabled || !r.Other.IsActiveAndEnabled)
            {
                continue;
            }
            if (!r.TriggerStand.Holds || !r.OtherStand.Holds)
            {
                // An earlier listener has put one of them elsewhere: the next step judges anew.
                if (r.Kind == Kind.Enter)
                {
                    r.Trigger.Forget(r.Other);
                }
                else if (r.Kind == Kind.Exit)
                {
                    r.Trigger.Inside.Add(new(r.Other, step));
                }
                continue;
            }
            Tell(r.Trigger, r.Other, r.Kind);
            if (r.Other.IsActiveAndEnabled)
            {
                Tell(r.Other, r.Trigger, r.Kind);
            }
        }
        for (int i = 0; i < touches.Count; i++)
        {
            var t = touches[i];
            if (!t.Holds)
            {
                continue;
            }
            Tell(new(t.A, t.B, t.Point, -t.Normal, -t.Velocity));
            if (t.Holds)
            {
                Tell(new(t.B, t.A, t.Point, t.Normal, t.Velocity));
            }
        }
    }

    static void Tell(Collider own, Collider other, Kind kind)
    {
        Tell(own.Object, own, other, kind);
        if (own.Body is { } body && body.Object != own.Object)
        {
            Tell(body.Object, own, other, kind);
        }
    }

    static void Tell(SceneObject who, Collider own, Collider other, Kind kind)
    {
        var parts = who.Components;
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i] is not ITriggerListener listener || parts[i].IsDestroyed)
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

    static void Tell(in Contact contact)
    {
        Tell(contact.Own.Object, contact);
        if (contact.Own.Body is { } body && body.Object != contact.Own.Object)
        {
            Tell(body.Object, contact);
        }
    }

    static void Tell(SceneObject who, in Contact contact)
    {
        var parts = who.Components;
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i] is IContactListener listener && !parts[i].IsDestroyed)
            {
                listener.OnContact(contact);
            }
        }
    }
}
