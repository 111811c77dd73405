namespace Engine.Physics;

/// <summary>
/// Rule by which the values of two touching surfaces are combined. If the surfaces have different rules, the one with
/// the higher number applies.
/// </summary>
public enum Combine
{
    Average = 0,
    Minimum = 1,
    Multiply = 2,
    Maximum = 3,
}

/// <summary>
/// The bounciness and friction of colliders. Several colliders may share a surface, and a change affects all of them.
/// </summary>
public sealed class Surface
{
    internal static readonly Surface Plain = new();

    public float Bounciness { get; set; }
    public float Friction { get; set; } = .6f;
    public Combine BounceCombine { get; set; }
    public Combine FrictionCombine { get; set; }

    internal static float Mix(float a, float b, Combine ruleA, Combine ruleB) =>
        (Combine)Math.Max((int)ruleA, (int)ruleB) switch
        {
            Combine.Minimum => MathF.Min(a, b),
            Combine.Multiply => a * b,
            Combine.Maximum => MathF.Max(a, b),
            _ => (a + b) * .5f,
        };
}
