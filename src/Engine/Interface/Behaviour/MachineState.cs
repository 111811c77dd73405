namespace Engine.Interface;

/// <summary>One state of an interface state machine: its clip and its callbacks.</summary>
public sealed class MachineState
{
    readonly float length;
    readonly Action<float>? clip;
    readonly List<(float Time, Action Call)> events = [];
    internal readonly List<StateMachine.Transition> Transitions = [];

    internal MachineState(string name, float seconds, Action<float>? clip)
    {
        Name = name;
        length = seconds;
        this.clip = clip;
    }

    public string Name { get; }

    /// <summary>Length of the clip in seconds. A state without a length counts as 1 second long.</summary>
    public float Length => length > 0 ? length : 1;

    public Action? Entered { get; set; }
    public Action? Left { get; set; }

    /// <summary>
    /// Adds an event at a fraction (0 to 1) of the clip. The event fires once, however long the frame is.
    /// </summary>
    public MachineState Call(float at, Action call)
    {
        int i = events.Count;
        while (i > 0 && events[i - 1].Time > at * Length)
        {
            i--;
        }
        events.Insert(i, (at * Length, call));
        return this;
    }

    internal void Show(float time) => clip?.Invoke(length <= 0 ? 1 : Math.Min(1, time / length));

    /// <summary>Fires the events between two times, and stops if one of them leaves the state.</summary>
    internal void FireEvents(float after, float upTo, StateMachine machine, int entry)
    {
        foreach (var (time, call) in events)
        {
            if (time <= after || time > upTo)
            {
                continue;
            }
            call();
            if (!machine.IsStillIn(entry))
            {
                return;
            }
        }
    }
}
