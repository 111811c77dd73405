namespace Engine;

/// <summary>
/// A method that runs over several frames, each time up to its next wait. It goes on while its component is disabled, but
/// ends when the component's object is deactivated or destroyed. Release locks in a <c>finally</c> block, which runs however
/// the coroutine ends.
/// </summary>
public sealed class Coroutine
{
    readonly IEnumerator<Wait> steps;
    Wait wait;
    float secondsLeft;
    long waitingSinceFrame;
    bool running;

    internal Coroutine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    internal Component Owner { get; }

    /// <summary>Whether the coroutine has reached its end, was stopped or has failed.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Whether the coroutine threw an exception, or waited for a coroutine that did.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Stops the coroutine. If the coroutine calls this itself, its code up to the next wait still runs.</summary>
    public void Stop()
    {
        if (IsDone)
        {
            return;
        }
        IsDone = true;
        if (!running)
        {
            RunFinallyBlocks();
        }
    }

    internal void ContinueIfDue(bool isFrameEnd)
    {
        if (
            IsDone
            || running
            || isFrameEnd != (wait.Kind == Wait.WaitKind.FrameEnd)
            || (!isFrameEnd && waitingSinceFrame == Time.Frame)
        )
        {
            return;
        }
        if (IsWaitOver())
        {
            Continue();
        }
    }

    internal bool IsWaitingFor(Coroutine other) =>
        !IsDone && waitingSinceFrame != Time.Frame && ReferenceEquals(wait.Awaited, other);

    internal void Continue()
    {
        if (wait is { Kind: Wait.WaitKind.Coroutine, Awaited: Coroutine { HasFailed: true } })
        {
            HasFailed = true;
            End();
            return;
        }
        using var section = ProfilerSections.Begin("coroutine", steps);
        if (RunToNextWait() && !IsDone)
        {
            wait = steps.Current;
            secondsLeft = wait.Amount;
            waitingSinceFrame = Time.Frame;
            return;
        }
        End();
    }

    bool IsWaitOver()
    {
        try
        {
            return wait.IsOver(ref secondsLeft);
        }
        catch (Exception fault) when (World.TryHandleException(fault))
        {
            HasFailed = true;
            End();
            return false;
        }
    }

    /// <summary>Returns false when the coroutine has reached its end.</summary>
    bool RunToNextWait()
    {
        running = true;
        try
        {
            return steps.MoveNext();
        }
        catch (Exception fault)
        {
            HasFailed = true;
            IsDone = true;
            if (!World.TryHandleException(fault))
            {
                throw;
            }
            return false;
        }
        finally
        {
            running = false;
        }
    }

    void End()
    {
        IsDone = true;
        RunFinallyBlocks();
        Coroutines.ContinueCoroutinesWaitingFor(this);
    }

    void RunFinallyBlocks()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception fault) when (World.TryHandleException(fault)) { }
    }
}
