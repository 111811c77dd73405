namespace Engine.Interface;

/// <summary>One state of an interface state machine: its clip and its callbacks.</summary>
public sealed class StateMachineState
{
    readonly float length;
    readonly Action<float>? clip;
    readonly List<(float Time, Action Call)> events = [];
    internal readonly List<StateMachine.Transition> Transitions = [];

    internal StateMachineState(string name, float seconds, Action<float>? clip)
    {
        Name = name;
        length = seconds;
        this.clip = clip;
    }

    public string Name { get; }

    /// <summary>Length of the clip in seconds, or 1 if the state was added without a length.</summary>
    public float DurationSeconds => length > 0 ? length : 1;

    public Action? Entered { get; set; }
    public Action? Exited { get; set; }

    /// <summary>Adds an event at a fraction (0 to 1) of the clip. Even a long frame doesn't skip it.</summary>
    public StateMachineState AddEvent(float fraction, Action callback)
    {
        int i = events.Count;
        while (i > 0 && events[i - 1].Time > fraction * DurationSeconds)
        {
            i--;
        }
        events.Insert(i, (fraction * DurationSeconds, callback));
        return this;
    }

    internal void Show(float time) => clip?.Invoke(length <= 0 ? 1 : Math.Min(1, time / length));

    /// <summary>Fires the events between two times, and stops if one of them leaves the state.</summary>
    internal void FireEvents(float after, float upTo, StateMachine machine, int entryCount)
    {
        foreach (var (time, call) in events)
        {
            if (time <= after || time > upTo)
            {
                continue;
            }
            call();
            if (!machine.IsStateUnchanged(entryCount))
            {
                return;
            }
        }
    }
}
