namespace Engine.Physics;

/// <summary>
/// Rule by which the values of two touching surfaces are combined. If the surfaces have different rules, the one with
/// the higher number applies.
/// </summary>
public enum CombineRule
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
    internal static readonly Surface Default = new();

    public float Bounciness { get; set; }
    public float Friction { get; set; } = .6f;
    public CombineRule BounceCombineRule { get; set; }
    public CombineRule FrictionCombineRule { get; set; }

    internal static float CombineValues(float a, float b, CombineRule ruleA, CombineRule ruleB) =>
        (CombineRule)Math.Max((int)ruleA, (int)ruleB) switch
        {
            CombineRule.Minimum => MathF.Min(a, b),
            CombineRule.Multiply => a * b,
            CombineRule.Maximum => MathF.Max(a, b),
            _ => (a + b) * .5f,
        };
}
