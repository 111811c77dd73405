namespace Engine;

/// <summary>A task on a background thread. Its completion is reported between two frames.</summary>
public class BackgroundWork : Operation
{
    readonly Task work;

    internal BackgroundWork(Task work)
    {
        this.work = work;
        Scenes.Watch(this, () => IsFinished(work));
    }

    /// <summary>
    /// Makes the next frame wait until the work is finished, however long that takes. Tools and tests need this to run
    /// the same way on every machine.
    /// </summary>
    public static bool EndsAtOnce { get; set; }

    /// <summary>
    /// With <see cref="EndsAtOnce"/>, the interval in frames at which work can finish. A value above 1 imitates slow
    /// work.
    /// </summary>
    public static int FramesBetweenEnds { get; set; } = 1;

    public bool Succeeded => Done && work.IsCompletedSuccessfully;

    public static bool IsFinished(Task work)
    {
        if (EndsAtOnce)
        {
            if (Time.Frame % FramesBetweenEnds != 0)
            {
                return false;
            }
            ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
        }
        return work.IsCompleted;
    }
}
