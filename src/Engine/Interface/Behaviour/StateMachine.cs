using Engine.Animation;

namespace Engine.Interface;

/// <summary>
/// A state machine that animates interface elements: one state plays at a time. Parameters open the transitions between them. It runs while its
/// object is awake, whether or not the canvas shows; switching the component off holds it.
/// </summary>
public sealed class StateMachine : Component
{
    /// <summary>A way back and forth between states without any length must end somewhere.</summary>
    const int MostStepsAFrame = 8;

    readonly ParameterSet parameters = new();
    readonly List<MachineState> states = [];
    readonly List<Transition> anywhere = [];
    float[] values = [];
    MachineState? current;
    float time;

    /// <summary>Tells one stay in a state from the next.</summary>
    int entries;

    /// <summary>From and to a state, when its clip has got so far (in cycles) and all conditions hold.</summary>
    internal sealed record Transition(MachineState To, float Exit, Condition[] When);

    /// <summary>It goes on while the game is paused.</summary>
    public bool Unscaled { get; set; }
    public float Speed { get; set; } = 1;

    public string Current => current?.Name ?? "";

    /// <summary>In cycles of the state: 1 at the clip's end; a loop goes on counting.</summary>
    public float At => current == null ? 0 : time / current.Length;

    public bool Is(string state) => Current == state;

    // Building: the first state is where it starts.

    public Trigger Trigger(string name) => Grown(parameters.Trigger(name));

    public Flag Flag(string name) => Grown(parameters.Flag(name));

    public Number Number(string name, float start = 0) => Grown(parameters.Number(name, start));

    T Grown<T>(T added)
        where T : Parameter
    {
        Array.Resize(ref values, parameters.All.Count);
        values[added.Index] = added.Start;
        return added;
    }

    /// <summary>A state that moves nothing, or one whose clip is told how far it has come, 0 to 1.</summary>
    public MachineState State(string name, float seconds = 0, Action<float>? clip = null, bool loops = false)
    {
        if (states.Exists(s => s.Name == name))
        {
            throw new ArgumentException($"There are two states \"{name}\".");
        }
        var state = new MachineState(name, seconds, clip, loops);
        states.Add(state);
        return state;
    }

    /// <summary>Opens as soon as all conditions hold.</summary>
    public void Go(string from, string to, params Condition[] when) =>
        Find(from).Transitions.Add(new(Find(to), 0, when));

    /// <summary>Opens once the clip has got so far.</summary>
    public void End(string from, string to, float at = 1, params Condition[] when) =>
        Find(from).Transitions.Add(new(Find(to), at, when));

    /// <summary>Interrupts whatever plays, the state itself included.</summary>
    public void FromAny(string to, params Condition[] when) => anywhere.Add(new(Find(to), 0, when));

    MachineState Find(string state) =>
        states.Find(s => s.Name == state) ?? throw new ArgumentException($"There is no state \"{state}\".");

    // Playing.

    /// <summary>Stays set until a way consumes it.</summary>
    public void Set(string trigger) => values[IndexOf(trigger)] = 1;

    public void Set(string flag, bool on) => values[IndexOf(flag)] = on ? 1 : 0;

    public void Set(string number, float value) => values[IndexOf(number)] = value;

    /// <summary>Takes a trigger back.</summary>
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

    /// <summary>At once, from a share of its clip on; what lies before is not called out.</summary>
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
            if ((Open(anywhere) ?? Open(current.Transitions)) is { } transition)
            {
                Take(transition);
            }
            else if (left <= 0)
            {
                break;
            }
            else
            {
                left = Pass(left);
            }
        }
    }

    /// <summary>Goes on up to the next moment at which a way opens; the rest of the time is left for what follows.</summary>
    float Pass(float seconds)
    {
        var state = current!;
        float before = time;
        float until = time + seconds;
        foreach (var transition in state.Transitions)
        {
            float exit = transition.Exit * state.Length;
            if (exit > time && exit < until && Holds(transition))
            {
                until = exit;
            }
        }
        int entry = entries;
        time = until;
        state.Show(time);
        state.CallOut(before, until, this, entry);
        return entry == entries ? seconds - (until - before) : 0;
    }

    internal bool IsStill(int entry) => entry == entries && IsActiveAndEnabled;

    Transition? Open(List<Transition> transitions)
    {
        foreach (var transition in transitions)
        {
            if (time >= transition.Exit * current!.Length && Holds(transition))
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
            return; // whoever was told has chosen another
        }
        next.Show(time);
        next.Entered?.Invoke();
        if (entry == entries)
        {
            next.CallOut(time - 1e-6f, time, this, entry);
        }
    }
}
