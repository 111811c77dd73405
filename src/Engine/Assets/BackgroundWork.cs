namespace Engine;

/// <summary>A task on a background thread. Its completion is reported between two frames.</summary>
public class BackgroundWork : Operation
{
    readonly Task task;

    internal BackgroundWork(Task task)
    {
        this.task = task;
        Scenes.CompleteWhen(this, () => IsFinished(task));
    }

    /// <summary>
    /// Makes each frame wait until the background work is finished, however long that takes, so that tools and tests run the
    /// same way on every machine.
    /// </summary>
    public static bool FinishesInNextFrame { get; set; }

    /// <summary>
    /// Interval in frames at which work can finish while <see cref="FinishesInNextFrame"/> is on. Values above 1 imitate
    /// slow work.
    /// </summary>
    public static int FinishIntervalFrames { get; set; } = 1;

    public bool Succeeded => IsDone && task.IsCompletedSuccessfully;

    public static bool IsFinished(Task task)
    {
        if (FinishesInNextFrame)
        {
            if (Time.Frame % FinishIntervalFrames != 0)
            {
                return false;
            }
            ((IAsyncResult)task).AsyncWaitHandle.WaitOne();
        }
        return task.IsCompleted;
    }
}
