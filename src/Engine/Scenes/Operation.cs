namespace Engine;

/// <summary>An asynchronous operation. It never completes inside the call that started it.</summary>
public class Operation
{
    public bool IsDone { get; private set; }

    /// <summary>Fraction (0 to 1) that is done.</summary>
    public virtual float Progress { get; internal set; }
    public event Action<Operation>? Completed;

    internal void Complete()
    {
        if (IsDone)
        {
            return;
        }
        IsDone = true;
        Progress = 1;
        // Drops the listeners: an operation may be kept for long, and would keep them in memory.
        var waiting = Completed;
        Completed = null;
        waiting.Raise(this);
    }
}
