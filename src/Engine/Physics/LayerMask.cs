namespace Engine.Physics;

/// <summary>A set of physics layers, for filtering ray casts and overlap queries.</summary>
public readonly record struct LayerMask(uint Bits)
{
    public static readonly LayerMask Everything = new(uint.MaxValue);

    public static LayerMask FromLayers(params ReadOnlySpan<int> layers)
    {
        uint bits = 0;
        foreach (int layer in layers)
        {
            bits |= 1u << layer;
        }
        return new(bits);
    }

    public bool Has(int layer) => (Bits >> layer & 1) != 0;
}
