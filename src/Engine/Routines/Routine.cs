namespace Engine;

/// <summary>Behaviour that spans time and reads like a script.</summary>
public sealed class Routine
{
    readonly IEnumerator<Wait> steps;
    Wait wait;
    float left;
    long since;
    bool running;

    internal Routine(Component owner, IEnumerator<Wait> steps) => (Owner, this.steps) = (owner, steps);

    internal Component Owner { get; }
    public bool Done { get; private set; }

    /// <summary>It won't go on after the wait it is in, or the next one if it is running now.</summary>
    public void Stop()
    {
        if (Done) return;
        Done = true;
        if (!running) steps.Dispose();
    }

    internal void Advance(bool frameEnd)
    {
        if (Done || running || frameEnd != (wait.What == Wait.Kind.FrameEnd) || !frameEnd && since == Time.Frame || !IsDue()) return;
        Continue();
    }

    bool IsDue() => wait.What switch
    {
        Wait.Kind.Seconds => (left -= Time.Delta) <= 0,
        Wait.Kind.RealSeconds => (left -= Time.UnscaledDelta) <= 0,
        Wait.Kind.Condition => ((Func<bool>)wait.On!)() == wait.Wanted,
        Wait.Kind.Routine => ((Routine)wait.On!).Done,
        _ => true,
    };

    internal void Continue()
    {
        running = true;
        bool more;
        try { more = steps.MoveNext(); }
        catch { Done = true; throw; }
        finally { running = false; }
        if (Done || !more)
        {
            Done = true;
            steps.Dispose();
            return;
        }
        wait = steps.Current;
        (left, since) = (wait.Amount, Time.Frame);
    }
}
