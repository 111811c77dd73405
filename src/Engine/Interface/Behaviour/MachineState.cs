namespace Engine.Interface;

/// <summary>One state of an interface state machine: its clip and its callbacks.</summary>
public sealed class MachineState
{
    readonly float length;
    readonly Action<float>? clip;
    readonly bool loops;
    readonly List<(float Time, Action Call)> calls = [];
    internal readonly List<StateMachine.Transition> Transitions = [];

    internal MachineState(string name, float seconds, Action<float>? clip, bool loops)
    {
        Name = name;
        length = seconds;
        this.clip = clip;
        this.loops = loops;
    }

    public string Name { get; }

    /// <summary>Seconds of one cycle. A state without a length of its own counts in seconds.</summary>
    public float Length => length > 0 ? length : 1;

    public Action? Entered { get; set; }
    public Action? Left { get; set; }

    /// <summary>Called once in each pass when the clip has got so far, 0 to 1, however long the frame was.</summary>
    public MachineState Call(float at, Action call)
    {
        int i = calls.Count;
        while (i > 0 && calls[i - 1].Time > at * Length)
        {
            i--;
        }
        calls.Insert(i, (at * Length, call));
        return this;
    }

    internal void Show(float time) =>
        clip?.Invoke(
            length <= 0 ? 1
            : loops ? time / length % 1
            : Math.Min(1, time / length)
        );

    /// <summary>Calls out what lies after the first moment and up to the second, as long as the state is not left.</summary>
    internal void CallOut(float after, float upTo, StateMachine machine, int entry)
    {
        if (calls.Count == 0)
        {
            return;
        }
        int first = loops ? (int)(Math.Max(0, after) / Length) : 0;
        int last = loops ? (int)(upTo / Length) : 0;
        for (int cycle = first; cycle <= last; cycle++)
        {
            for (int i = 0; i < calls.Count; i++)
            {
                float time = calls[i].Time + cycle * Length;
                if (time <= after || time > upTo)
                {
                    continue;
                }
                calls[i].Call();
                if (!machine.IsStill(entry))
                {
                    return;
                }
            }
        }
    }
}
