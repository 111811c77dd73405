namespace Engine.Physics;

/// <summary>Gravity, layers and questions about what is where.</summary>
public static class Physics
{
    static readonly string[] names = new string[32];
    static readonly uint[] meets = [.. Enumerable.Repeat(uint.MaxValue, 32)];

    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    public static void NameLayer(int layer, string name) => names[layer] = name;
    /// <summary>-1 for a name that nobody gave.</summary>
    public static int LayerOf(string name) => Array.IndexOf(names, name);

    /// <summary>Whether colliders of two layers touch and report each other. To be set before a scene is built.</summary>
    public static void SetMeeting(int a, int b, bool meet)
    {
        meets[a] = meet ? meets[a] | 1u << b : meets[a] & ~(1u << b);
        meets[b] = meet ? meets[b] | 1u << a : meets[b] & ~(1u << a);
    }

    public static bool Meet(int a, int b) => (meets[a] >> b & 1) != 0;

    public static bool RayCast(Vector3 from, Vector3 direction, float length, LayerMask mask, out RayHit hit, bool triggersToo = false) =>
        throw new NotImplementedException();

    /// <summary>Fills the list with every collider that the sphere touches.</summary>
    public static void OverlapSphere(Vector3 center, float radius, LayerMask mask, List<Collider> found, bool triggersToo = false) =>
        throw new NotImplementedException();

    /// <summary>Pushes every free body around the place once.</summary>
    public static void Explode(float force, Vector3 center, float radius, float lift, LayerMask mask) => throw new NotImplementedException();
}
