namespace Engine;

/// <summary>
/// A coroutine: a method that runs over several frames and reads like a script. Its <c>finally</c> blocks run however
/// it ends, so release locks there.
/// </summary>
public sealed class Routine
{
    readonly IEnumerator<Wait> steps;
    Wait wait;
    float secondsLeft;
    long waitingSinceFrame;
    bool running;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    internal Component Owner { get; }

    /// <summary>Whether the coroutine has reached its end, was stopped or has failed.</summary>
    public bool Done { get; private set; }

    /// <summary>
    /// Whether the coroutine threw an exception, or waited for one that failed. Coroutines that wait for a failed one
    /// fail, too.
    /// </summary>
    public bool Failed { get; private set; }

    /// <summary>Stops the coroutine at its present wait, or at the next one if it is running now.</summary>
    public void Stop()
    {
        if (Done)
        {
            return;
        }
        Done = true;
        if (!running)
        {
            RunFinallyBlocks();
        }
    }

    internal void Advance(bool frameEnd)
    {
        if (
            Done
            || running
            || frameEnd != (wait.What == Wait.Kind.FrameEnd)
            || (!frameEnd && waitingSinceFrame == Time.Frame)
        )
        {
            return;
        }
        if (WaitIsOver())
        {
            Continue();
        }
    }

    internal bool WaitsFor(Routine other) =>
        !Done && waitingSinceFrame != Time.Frame && ReferenceEquals(wait.On, other);

    internal void Continue()
    {
        if (wait is { What: Wait.Kind.Routine, On: Routine { Failed: true } })
        {
            Failed = true;
            End();
            return;
        }
        using var turn = Turns.Of("coroutine", steps);
        if (RunToNextWait() && !Done)
        {
            wait = steps.Current;
            secondsLeft = wait.Amount;
            waitingSinceFrame = Time.Frame;
            return;
        }
        End();
    }

    bool WaitIsOver()
    {
        try
        {
            return wait.IsOver(ref secondsLeft);
        }
        catch (Exception fault) when (World.Forgiven(fault))
        {
            Failed = true;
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
            Failed = true;
            Done = true;
            if (!World.Forgiven(fault))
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
        Done = true;
        RunFinallyBlocks();
        Routines.ContinueThoseWaitingFor(this);
    }

    void RunFinallyBlocks()
    {
        try
        {
            steps.Dispose();
        }
        catch (Exception fault) when (World.Forgiven(fault)) { }
    }
}
