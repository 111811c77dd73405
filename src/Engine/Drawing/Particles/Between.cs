namespace Engine.Drawing;

/// <summary>A range of numbers, from which each particle gets a random value.</summary>
public readonly record struct Between(float From, float To)
{
    public static implicit operator Between(float same) => new(same, same);

    public static implicit operator Between((float From, float To) both) => new(both.From, both.To);

    public float At(float share) => From + (To - From) * share;
}
