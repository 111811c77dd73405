namespace Engine;

/// <summary>
/// A coroutine: a method that runs over several frames and reads like a script. It runs at once up to its first wait. It
/// ends when its component is destroyed, but goes on while the component is disabled. Its <c>finally</c> blocks run
/// however it ends, so release locks there.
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

    /// <summary>Whether the coroutine threw an exception, or waited for another one that failed.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>Stops the coroutine at its present wait, or at the next one if it is running now.</summary>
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

    internal void Advance(bool isFrameEnd)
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
        Coroutines.ContinueThoseWaitingFor(this);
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
