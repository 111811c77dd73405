namespace Engine;

/// <summary>Behaviour that spans time and reads like a script.</summary>
public sealed class Routine
{
    readonly IEnumerator<Wait> steps;
    Wait wait;
    float left;
    long since;
    bool running;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    internal Component Owner { get; }
    public bool Done { get; private set; }

    /// <summary>It won't go on after the wait it is in, or the next one if it is running now.</summary>
    public void Stop()
    {
        if (Done)
        {
            return;
        }
        Done = true;
        if (!running)
        {
            steps.Dispose();
        }
    }

    internal void Advance(bool frameEnd)
    {
        if (Done || running || frameEnd != (wait.What == Wait.Kind.FrameEnd) || (!frameEnd && since == Time.Frame))
        {
            return;
        }
        try
        {
            if (!wait.IsOver(ref left))
            {
                return;
            }
        }
        catch (Exception fault) when (World.Forgiven(fault))
        {
            Stop();
            return;
        }
        Continue();
    }

    internal bool WaitsFor(Routine other) => !Done && since != Time.Frame && ReferenceEquals(wait.On, other);

    internal void Continue()
    {
        running = true;
        bool more = false;
        using var turn = Turns.Of("routine", steps);
        try
        {
            more = steps.MoveNext();
        }
        catch (Exception fault) when (World.Forgiven(fault)) { }
        finally
        {
            running = false;
        }
        if (!Done && more)
        {
            wait = steps.Current;
            left = wait.Amount;
            since = Time.Frame;
            return;
        }
        Done = true;
        steps.Dispose();
        Routines.ContinueThoseWaitingFor(this);
    }
}
