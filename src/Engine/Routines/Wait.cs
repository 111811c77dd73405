namespace Engine;

/// <summary>
/// What a coroutine waits for. Only <see cref="FrameEnd"/> can end in the frame in which the wait began.
/// </summary>
public readonly struct Wait
{
    internal enum Kind
    {
        Frame,
        FrameEnd,
        Seconds,
        RealSeconds,
        Condition,
        Routine,
        RoutineEnd,
        Work,
        Operation,
    }

    internal readonly Kind What;
    internal readonly float Amount;
    internal readonly object? On;
    readonly bool wanted;

    Wait(Kind what, float amount = 0, object? on = null, bool wanted = true)
    {
        What = what;
        Amount = amount;
        On = on;
        this.wanted = wanted;
    }

    public static Wait Frame => new(Kind.Frame);

    /// <summary>Waits until this frame has been drawn.</summary>
    public static Wait FrameEnd => new(Kind.FrameEnd);

    /// <summary>Waits for seconds of scaled time, which stops during a pause.</summary>
    public static Wait Seconds(float seconds) => new(Kind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(Kind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(Kind.Condition, 0, condition);

    public static Wait While(Func<bool> condition) => new(Kind.Condition, 0, condition, wanted: false);

    /// <summary>
    /// Waits until another coroutine ends, and continues in the same frame. If the other one fails, this one fails,
    /// too.
    /// </summary>
    public static Wait For(Routine other) => new(Kind.Routine, 0, other);

    /// <summary>
    /// Like <see cref="For(Routine)"/>, but continues even if the other coroutine fails. For callers that don't need
    /// its result.
    /// </summary>
    public static Wait ForEnd(Routine other) => new(Kind.RoutineEnd, 0, other);

    /// <summary>Waits until a task has finished or failed.</summary>
    public static Wait For(Task work) => new(Kind.Work, 0, work);

    public static Wait For(Operation operation) => new(Kind.Operation, 0, operation);

    /// <summary>Called once a frame. <c>left</c> counts down the remaining seconds.</summary>
    internal bool IsOver(ref float left) =>
        What switch
        {
            Kind.Seconds => (left -= Time.Delta) <= 0,
            Kind.RealSeconds => (left -= Time.UnscaledDelta) <= 0,
            Kind.Condition => ((Func<bool>)On!)() == wanted,
            Kind.Routine or Kind.RoutineEnd => ((Routine)On!).Done,
            Kind.Work => BackgroundWork.IsFinished((Task)On!),
            Kind.Operation => ((Operation)On!).Done,
            _ => true,
        };
}
