namespace Engine.Drawing;

/// <summary>
/// Two numbers. Each particle gets a random value between them, or changes from the first to the second during its life.
/// </summary>
public readonly record struct FloatRange(float Start, float End)
{
    public static implicit operator FloatRange(float same) => new(same, same);

    public static implicit operator FloatRange((float From, float To) both) => new(both.From, both.To);

    public float ValueAt(float fraction) => Start + (End - Start) * fraction;
}
