using Engine.Animation;

namespace Engine.Interface;

/// <summary>
/// Animates interface elements. One state plays at a time, and parameters decide which transition is taken. The state
/// machine runs while this component is enabled, even if the canvas is hidden.
/// </summary>
public sealed class StateMachine : Component
{
    /// <summary>
    /// Maximum number of transitions in one frame. Without this limit, states without a length could change for ever.
    /// </summary>
    const int MaxTransitionsPerFrame = 8;

    readonly ParameterSet parameters = new();
    readonly List<StateMachineState> states = [];
    readonly List<Transition> transitionsFromAny = [];
    float[] values = [];
    StateMachineState? current;
    float time;

    /// <summary>Number of states entered so far. Shows whether a callback has changed the state.</summary>
    int entryCount;

    /// <summary>
    /// A change to another state, taken when all conditions hold, but with `OnlyAtClipEnd` not before the clip has ended.
    /// </summary>
    internal sealed record Transition(StateMachineState Target, bool OnlyAtClipEnd, Condition[] Conditions);

    /// <summary>Whether the state machine keeps running while the game is paused.</summary>
    public bool UsesUnscaledTime { get; set; }
    public float Speed { get; set; } = 1;

    public string CurrentStateName => current?.Name ?? "";

    public bool Is(string state) => CurrentStateName == state;

    // The methods below build the state machine. It starts in the first state that is added.

    public TriggerParameter AddTrigger(string name) => AddParameterValue(parameters.AddTrigger(name));

    public FlagParameter AddFlag(string name) => AddParameterValue(parameters.AddFlag(name));

    T AddParameterValue<T>(T added)
        where T : Parameter
    {
        Array.Resize(ref values, parameters.All.Count);
        values[added.Index] = added.Start;
        return added;
    }

    /// <summary>Adds a state. Its clip, if it has one, is called each frame with the progress from 0 to 1.</summary>
    public StateMachineState AddState(string name, float seconds = 0, Action<float>? clip = null)
    {
        if (states.Exists(s => s.Name == name))
        {
            throw new ArgumentException($"There are two states \"{name}\".");
        }
        var state = new StateMachineState(name, seconds, clip);
        states.Add(state);
        return state;
    }

    /// <summary>Adds a transition that is taken as soon as all conditions hold.</summary>
    public void AddTransition(string from, string to, params Condition[] when) =>
        FindState(from).Transitions.Add(new(FindState(to), OnlyAtClipEnd: false, when));

    /// <summary>Adds a transition that is taken when the clip has ended and all conditions hold.</summary>
    public void AddTransitionAtEnd(string from, string to, params Condition[] when) =>
        FindState(from).Transitions.Add(new(FindState(to), OnlyAtClipEnd: true, when));

    /// <summary>Adds a transition that interrupts any state, even the target state itself.</summary>
    public void AddTransitionFromAny(string to, params Condition[] when) =>
        transitionsFromAny.Add(new(FindState(to), OnlyAtClipEnd: false, when));

    StateMachineState FindState(string state) =>
        states.Find(s => s.Name == state) ?? throw new ArgumentException($"There is no state \"{state}\".");

    // The methods below control the state machine.

    /// <summary>Sets a trigger. It stays set until a transition consumes it.</summary>
    public void Set(string trigger) => values[IndexOf(trigger)] = 1;

    public void Set(string flag, bool on) => values[IndexOf(flag)] = on ? 1 : 0;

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
    public void Play(string state, float fraction = 0) => EnterState(FindState(state), fraction);

    protected override void OnEnabled()
    {
        World.Animate += Advance;
        if (current == null && states.Count > 0)
        {
            EnterState(states[0], 0);
        }
    }

    protected override void OnDisabled() => World.Animate -= Advance;

    void Advance()
    {
        float left = (UsesUnscaledTime ? Time.UnscaledDelta : Time.Delta) * Speed;
        for (int i = 0; i < MaxTransitionsPerFrame && current != null && IsActiveAndEnabled; i++)
        {
            if (
                (FindPossibleTransition(transitionsFromAny) ?? FindPossibleTransition(current.Transitions)) is
                { } transition
            )
            {
                TakeTransition(transition);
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

    /// <summary>
    /// Plays the clip for these seconds, or until the next transition is due. Returns the seconds that are left.
    /// </summary>
    float PlayFor(float seconds)
    {
        var state = current!;
        float before = time;
        float until = time + seconds;
        foreach (var transition in state.Transitions)
        {
            if (
                transition.OnlyAtClipEnd
                && state.DurationSeconds > time
                && state.DurationSeconds < until
                && AreConditionsMet(transition)
            )
            {
                until = state.DurationSeconds;
            }
        }
        int entry = entryCount;
        time = until;
        state.Show(time);
        state.FireEvents(before, until, this, entry);
        return entry == entryCount ? seconds - (until - before) : 0;
    }

    internal bool IsStateUnchanged(int entryCountBefore) => entryCountBefore == entryCount && IsActiveAndEnabled;

    Transition? FindPossibleTransition(List<Transition> transitions)
    {
        foreach (var transition in transitions)
        {
            if ((!transition.OnlyAtClipEnd || time >= current!.DurationSeconds) && AreConditionsMet(transition))
            {
                return transition;
            }
        }
        return null;
    }

    bool AreConditionsMet(Transition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            if (!condition.IsMet(values))
            {
                return false;
            }
        }
        return true;
    }

    void TakeTransition(Transition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            if (condition.Parameter is TriggerParameter)
            {
                values[condition.Parameter.Index] = 0;
            }
        }
        EnterState(transition.Target, 0);
    }

    void EnterState(StateMachineState next, float fraction)
    {
        var old = current;
        int entry = ++entryCount;
        current = next;
        time = fraction * next.DurationSeconds;
        old?.Exited?.Invoke();
        if (entry != entryCount)
        {
            return; // the callback has entered another state
        }
        next.Show(time);
        next.Entered?.Invoke();
        if (entry == entryCount)
        {
            next.FireEvents(time - 1e-6f, time, this, entry);
        }
    }
}
