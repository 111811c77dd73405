namespace Engine.Drawing;

/// <summary>
/// A range of numbers. Each particle gets a random one, or changes from the first to the last during its life.
/// </summary>
public readonly record struct FloatRange(float Start, float End)
{
    public static implicit operator FloatRange(float same) => new(same, same);

    public static implicit operator FloatRange((float From, float To) both) => new(both.From, both.To);

    public float ValueAt(float fraction) => Start + (End - Start) * fraction;
}
