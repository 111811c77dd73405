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
    /// On, such work ends in the very next frame, which waits for it however long it takes: for tools and tests whose
    /// runs must be alike on every machine.
    /// </summary>
    public static bool EndsAtOnce { get; set; }

    /// <summary>With <see cref="EndsAtOnce"/>: above 1, work ends only at intervals of so many frames, as if it were slow.</summary>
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
