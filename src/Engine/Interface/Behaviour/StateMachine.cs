using Engine.Animation;

namespace Engine.Interface;

/// <summary>
/// Animates interface elements. One state plays at a time, and parameters decide which transition is taken. The state
/// machine runs while its object is active, even if the canvas is hidden; disabling the component pauses it.
/// </summary>
public sealed class StateMachine : Component
{
    /// <summary>
    /// Maximum number of transitions in one frame. Without this limit, states without a length could change for ever.
    /// </summary>
    const int MostStepsAFrame = 8;

    readonly ParameterSet parameters = new();
    readonly List<MachineState> states = [];
    readonly List<Transition> anywhere = [];
    float[] values = [];
    MachineState? current;
    float time;

    /// <summary>Counts the states entered, to notice when a callback has changed the state.</summary>
    int entries;

    /// <summary>
    /// A change to another state, taken when all conditions hold: at once, or at the end of the clip.
    /// </summary>
    internal sealed record Transition(MachineState To, bool AtEnd, Condition[] When);

    /// <summary>Whether the state machine keeps running while the game is paused.</summary>
    public bool Unscaled { get; set; }
    public float Speed { get; set; } = 1;

    public string Current => current?.Name ?? "";

    public bool Is(string state) => Current == state;

    // Building. The state machine starts in the first state that is added.

    public Trigger Trigger(string name) => WithValue(parameters.Trigger(name));

    public Flag Flag(string name) => WithValue(parameters.Flag(name));

    T WithValue<T>(T added)
        where T : Parameter
    {
        Array.Resize(ref values, parameters.All.Count);
        values[added.Index] = added.Start;
        return added;
    }

    /// <summary>Adds a state. Its clip, if it has one, is called each frame with the progress from 0 to 1.</summary>
    public MachineState State(string name, float seconds = 0, Action<float>? clip = null)
    {
        if (states.Exists(s => s.Name == name))
        {
            throw new ArgumentException($"There are two states \"{name}\".");
        }
        var state = new MachineState(name, seconds, clip);
        states.Add(state);
        return state;
    }

    /// <summary>Adds a transition that is taken as soon as all conditions hold.</summary>
    public void Go(string from, string to, params Condition[] when) =>
        Find(from).Transitions.Add(new(Find(to), AtEnd: false, when));

    /// <summary>Adds a transition that is taken when the clip has ended and all conditions hold.</summary>
    public void End(string from, string to, params Condition[] when) =>
        Find(from).Transitions.Add(new(Find(to), AtEnd: true, when));

    /// <summary>Adds a transition that interrupts any state, even the target state itself.</summary>
    public void FromAny(string to, params Condition[] when) => anywhere.Add(new(Find(to), AtEnd: false, when));

    MachineState Find(string state) =>
        states.Find(s => s.Name == state) ?? throw new ArgumentException($"There is no state \"{state}\".");

    // Playing.

    /// <summary>Sets a trigger. It stays set until a transition consumes it.</summary>
    public void Set(string trigger) => values[IndexOf(trigger)] = 1;

    public void Set(string flag, bool on) => values[IndexOf(flag)] = on ? 1 : 0;

    /// <summary>Clears a trigger or a flag.</summary>
    public void Reset(string parameter) => values[IndexOf(parameter)] = 0;

    public float Get(string parameter) => values[IndexOf(parameter)];

    int IndexOf(string parameter)
    {
        for (int i = 0; i < parameters.All.Count; i++)
        {
            if (parameters.All[i].Name == parameter)
            {
                return i;
            }
        }
        throw new ArgumentException($"There is no parameter \"{parameter}\".");
    }

    /// <summary>Jumps into a state at a fraction (0 to 1) of its clip. Events before that point don't fire.</summary>
    public void Play(string state, float at = 0) => Enter(Find(state), at);

    protected override void OnEnabled()
    {
        World.Animate += Advance;
        if (current == null && states.Count > 0)
        {
            Enter(states[0], 0);
        }
    }

    protected override void OnDisabled() => World.Animate -= Advance;

    void Advance()
    {
        float left = (Unscaled ? Time.UnscaledDelta : Time.Delta) * Speed;
        for (int i = 0; i < MostStepsAFrame && current != null && IsActiveAndEnabled; i++)
        {
            if ((FirstOpen(anywhere) ?? FirstOpen(current.Transitions)) is { } transition)
            {
                Take(transition);
            }
            else if (left <= 0)
            {
                break;
            }
            else
            {
                left = PlayFor(left);
            }
        }
    }

    /// <summary>Plays until the next transition is due, and returns the seconds that are left over.</summary>
    float PlayFor(float seconds)
    {
        var state = current!;
        float before = time;
        float until = time + seconds;
        foreach (var transition in state.Transitions)
        {
            if (transition.AtEnd && state.Length > time && state.Length < until && Holds(transition))
            {
                until = state.Length;
            }
        }
        int entry = entries;
        time = until;
        state.Show(time);
        state.FireEvents(before, until, this, entry);
        return entry == entries ? seconds - (until - before) : 0;
    }

    internal bool IsStillIn(int entry) => entry == entries && IsActiveAndEnabled;

    Transition? FirstOpen(List<Transition> transitions)
    {
        foreach (var transition in transitions)
        {
            if ((!transition.AtEnd || time >= current!.Length) && Holds(transition))
            {
                return transition;
            }
        }
        return null;
    }

    bool Holds(Transition transition)
    {
        foreach (var condition in transition.When)
        {
            if (!condition.Holds(values))
            {
                return false;
            }
        }
        return true;
    }

    void Take(Transition transition)
    {
        foreach (var condition in transition.When)
        {
            if (condition.Of is Trigger)
            {
                values[condition.Of.Index] = 0;
            }
        }
        Enter(transition.To, 0);
    }

    void Enter(MachineState next, float at)
    {
        var old = current;
        int entry = ++entries;
        current = next;
        time = at * next.Length;
        old?.Left?.Invoke();
        if (entry != entries)
        {
            return; // the callback has entered another state
        }
        next.Show(time);
        next.Entered?.Invoke();
        if (entry == entries)
        {
            next.FireEvents(time - 1e-6f, time, this, entry);
        }
    }
}
