using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>Gravity, collision layers, ray casts and overlap queries.</summary>
public static class Physics
{
    static readonly string[] names = new string[32];
    static readonly uint[] meets = [.. Enumerable.Repeat(uint.MaxValue, 32)];

    static readonly List<Collider> blown = [];

    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>Warms the solver up, so that the first collision causes no hitch. Call it during a load, on any thread.</summary>
    public static void Prepare() => WarmUp.Run();

    public static void NameLayer(int layer, string name) => names[layer] = name;

    /// <summary>The index of a layer, or -1 for an unknown name.</summary>
    public static int LayerOf(string name) => Array.IndexOf(names, name);

    /// <summary>Whether colliders of two layers touch and report each other. To be set before a scene is built.</summary>
    public static void SetLayersCollide(int a, int b, bool meet)
    {
        meets[a] = meet ? meets[a] | 1u << b : meets[a] & ~(1u << b);
        meets[b] = meet ? meets[b] | 1u << a : meets[b] & ~(1u << a);
    }

    public static bool Meet(int a, int b) => (meets[a] >> b & 1) != 0;

    /// <summary>Finds the nearest hit. A ray does not hit a collider that it starts in.</summary>
    public static bool RayCast(
        Vector3 from,
        Vector3 direction,
        float length,
        LayerMask mask,
        out RayHit hit,
        bool triggersToo = false
    )
    {
        hit = default;
        if (direction == Vector3.Zero)
        {
            return false;
        }
        var origin = from.ToSolver();
        var way = Vector3.Normalize(direction).ToSolver();
        foreach (var c in Simulation.Colliders)
        {
            if ((c.IsTrigger && !triggersToo) || !mask.Has(c.Object.Layer))
            {
                continue;
            }
            c.Locate();
            if (c.Form == null || !c.Box.SegmentIntersect(origin, way * length))
            {
                continue;
            }
            if (
                !NarrowPhase.RayCast(c.Form, c.Turn, c.Place, origin, way, out float distance, out var normal)
                || distance <= 0
                || distance > length
            )
            {
                continue;
            }
            hit = new(c, (origin + way * distance).ToGame(), normal.ToGame(), length = distance);
        }
        return hit.Collider != null;
    }

    /// <summary>Fills the list with every collider that the sphere touches.</summary>
    public static void OverlapSphere(
        Vector3 center,
        float radius,
        LayerMask mask,
        List<Collider> found,
        bool triggersToo = false
    )
    {
        found.Clear();
        var place = center.ToSolver();
        var reach = new JVector(radius);
        var box = new JBoundingBox(place - reach, place + reach);
        var sphere = SupportPrimitives.CreateSphere(radius);
        foreach (var c in Simulation.Colliders)
        {
            if ((c.IsTrigger && !triggersToo) || !mask.Has(c.Object.Layer))
            {
                continue;
            }
            c.Locate();
            if (c.Form == null || JBoundingBox.Disjoint(box, c.Box))
            {
                continue;
            }
            if (NarrowPhase.Overlap(sphere, c.Form, JQuaternion.Identity, c.Turn, place, c.Place))
            {
                found.Add(c);
            }
        }
    }

    /// <summary>Pushes every free body around the place once.</summary>
    public static void Explode(float force, Vector3 center, float radius, float lift, LayerMask mask)
    {
        OverlapSphere(center, radius, mask, blown);
        for (int i = 0; i < blown.Count; i++)
        {
            if (blown[i].Body is { } body && blown.FindIndex(c => c.Body == body) == i)
            {
                body.AddExplosion(force, center, radius, lift);
            }
        }
        blown.Clear();
    }
}
