namespace Engine;

/// <summary>
/// What a coroutine waits for. Every wait except <see cref="FrameEnd"/> lasts at least until the next frame.
/// </summary>
public readonly struct Wait
{
    internal enum WaitKind
    {
        NextFrame,
        FrameEnd,
        Seconds,
        RealSeconds,
        Condition,
        Coroutine,
        CoroutineEndOrFailure,
        Task,
        Operation,
    }

    internal readonly WaitKind Kind;
    internal readonly float Amount;
    internal readonly object? Awaited;
    readonly bool expectedConditionResult;

    Wait(WaitKind kind, float amount = 0, object? awaited = null, bool expectedResult = true)
    {
        Kind = kind;
        Amount = amount;
        Awaited = awaited;
        this.expectedConditionResult = expectedResult;
    }

    public static Wait NextFrame => new(WaitKind.NextFrame);

    /// <summary>Waits until this frame has been drawn.</summary>
    public static Wait FrameEnd => new(WaitKind.FrameEnd);

    /// <summary>Waits for seconds of scaled time, which stops during a pause.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    public static Wait Until(Func<bool> condition) => new(WaitKind.Condition, 0, condition);

    public static Wait While(Func<bool> condition) => new(WaitKind.Condition, 0, condition, expectedResult: false);

    /// <summary>
    /// Waits until another coroutine ends, and continues in the same frame. If the other one fails, this one fails,
    /// too.
    /// </summary>
    public static Wait For(Coroutine other) => new(WaitKind.Coroutine, 0, other);

    /// <summary>
    /// Like <see cref="For(Coroutine)"/>, but continues even if the other coroutine fails. For callers that don't need
    /// its result.
    /// </summary>
    public static Wait ForEndOrFailure(Coroutine other) => new(WaitKind.CoroutineEndOrFailure, 0, other);

    /// <summary>Waits until a task has finished or failed.</summary>
    public static Wait For(Task task) => new(WaitKind.Task, 0, task);

    public static Wait For(Operation operation) => new(WaitKind.Operation, 0, operation);

    /// <summary>
    /// Whether the wait has ended. Called only once a frame, since each call subtracts the frame's seconds from <c>left</c>.
    /// </summary>
    internal bool IsOver(ref float left) =>
        Kind switch
        {
            WaitKind.Seconds => (left -= Time.Delta) <= 0,
            WaitKind.RealSeconds => (left -= Time.UnscaledDelta) <= 0,
            WaitKind.Condition => ((Func<bool>)Awaited!)() == expectedConditionResult,
            WaitKind.Coroutine or WaitKind.CoroutineEndOrFailure => ((Coroutine)Awaited!).IsDone,
            WaitKind.Task => BackgroundWork.IsFinished((Task)Awaited!),
            WaitKind.Operation => ((Operation)Awaited!).IsDone,
            _ => true,
        };
}
