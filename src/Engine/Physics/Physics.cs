using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine.Physics;

/// <summary>Gravity, collision layers, ray casts and overlap queries.</summary>
public static class Physics
{
    static readonly string[] names = new string[32];
    static readonly uint[] collisionMasks = [.. Enumerable.Repeat(uint.MaxValue, 32)];

    static readonly List<Collider> explosionHits = [];

    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    /// <summary>
    /// Runs the solver once, so that the first collision in the game causes no delay. Call this during loading, on any
    /// thread.
    /// </summary>
    public static void Prepare() => SolverWarmUp.Run();

    public static void NameLayer(int layer, string name) => names[layer] = name;

    /// <summary>The index of a layer, or -1 for an unknown name.</summary>
    public static int FindLayer(string name) => Array.IndexOf(names, name);

    /// <summary>
    /// Sets whether colliders of two layers touch and report each other. Must be called before a scene is built.
    /// </summary>
    public static void SetLayersCollide(int a, int b, bool collide)
    {
        collisionMasks[a] = collide ? collisionMasks[a] | 1u << b : collisionMasks[a] & ~(1u << b);
        collisionMasks[b] = collide ? collisionMasks[b] | 1u << a : collisionMasks[b] & ~(1u << a);
    }

    public static bool LayersCollide(int a, int b) => (collisionMasks[a] >> b & 1) != 0;

    /// <summary>Finds the nearest collider that the ray hits. A collider in which the ray starts is ignored.</summary>
    public static bool RayCast(
        Vector3 start,
        Vector3 direction,
        float length,
        LayerMask mask,
        out RayHit hit,
        bool includeTriggers = false
    )
    {
        hit = default;
        if (direction == Vector3.Zero)
        {
            return false;
        }
        var origin = start.ToSolver();
        var unitDirection = Vector3.Normalize(direction).ToSolver();
        foreach (var collider in Simulation.Colliders)
        {
            if ((collider.IsTrigger && !includeTriggers) || !mask.Has(collider.Object.Layer))
            {
                continue;
            }
            collider.UpdatePlacement();
            if (collider.Shape == null || !collider.BoundingBox.SegmentIntersect(origin, unitDirection * length))
            {
                continue;
            }
            if (
                !NarrowPhase.RayCast(
                    collider.Shape,
                    collider.Rotation,
                    collider.Position,
                    origin,
                    unitDirection,
                    out float distance,
                    out var normal
                )
                || distance <= 0
                || distance > length
            )
            {
                continue;
            }
            hit = new(collider, (origin + unitDirection * distance).ToGame(), normal.ToGame(), length = distance);
        }
        return hit.Collider != null;
    }

    /// <summary>Fills the list with every collider that the sphere touches.</summary>
    public static void OverlapSphere(
        Vector3 center,
        float radius,
        LayerMask mask,
        List<Collider> found,
        bool includeTriggers = false
    )
    {
        found.Clear();
        var place = center.ToSolver();
        var reach = new JVector(radius);
        var box = new JBoundingBox(place - reach, place + reach);
        var sphere = SupportPrimitives.CreateSphere(radius);
        foreach (var collider in Simulation.Colliders)
        {
            if ((collider.IsTrigger && !includeTriggers) || !mask.Has(collider.Object.Layer))
            {
                continue;
            }
            collider.UpdatePlacement();
            if (collider.Shape == null || JBoundingBox.Disjoint(box, collider.BoundingBox))
            {
                continue;
            }
            if (
                NarrowPhase.Overlap(
                    sphere,
                    collider.Shape,
                    JQuaternion.Identity,
                    collider.Rotation,
                    place,
                    collider.Position
                )
            )
            {
                found.Add(collider);
            }
        }
    }

    /// <summary>Pushes each movable body within the radius away from the centre, once.</summary>
    public static void Explode(float force, Vector3 center, float radius, float lift, LayerMask mask)
    {
        OverlapSphere(center, radius, mask, explosionHits);
        for (int i = 0; i < explosionHits.Count; i++)
        {
            if (explosionHits[i].Body is { } body && explosionHits.FindIndex(collider => collider.Body == body) == i)
            {
                body.AddExplosion(force, center, radius, lift);
            }
        }
        explosionHits.Clear();
    }
}
