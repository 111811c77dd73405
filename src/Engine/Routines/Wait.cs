namespace Engine;

/// <summary>What a routine waits for. Nothing resumes in the frame in which it began to wait, but for the frame's end.</summary>
public readonly struct Wait
{
    internal enum Kind { Frame, FrameEnd, Seconds, RealSeconds, Condition, Routine }

    internal readonly Kind What;
    internal readonly float Amount;
    internal readonly object? On;
    internal readonly bool Wanted;

    Wait(Kind what, float amount = 0, object? on = null, bool wanted = true) => (What, Amount, On, Wanted) = (what, amount, on, wanted);

    public static Wait Frame => new(Kind.Frame);
    /// <summary>After this frame has been drawn.</summary>
    public static Wait FrameEnd => new(Kind.FrameEnd);
    /// <summary>Scaled time: a pause holds it.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);
    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);
    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);
    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, condition, false);
    public static Wait For(Routine other) => new(Kind.Routine, 0, other);
}
