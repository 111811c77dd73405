namespace Engine.Drawing;

/// <summary>A range of numbers, from which each particle gets a random value.</summary>
public readonly record struct FloatRange(float Start, float End)
{
    public static implicit operator FloatRange(float same) => new(same, same);

    public static implicit operator FloatRange((float From, float To) both) => new(both.From, both.To);

    public float ValueAt(float fraction) => Start + (End - Start) * fraction;
}
