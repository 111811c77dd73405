namespace Engine;

/// <summary>A part of a scene object, with callbacks for its beginning, for each frame and for its end.</summary>
public abstract class Component : IDestroyable
{
    bool enabled = true;
    internal readonly OverriddenCallbacks OverriddenCallbacks;
    internal bool IsAwake;
    internal bool Started;
    internal bool IsInFrameLoop;

    protected Component() => OverriddenCallbacks = OverriddenCallbacks.ForType(GetType());

    /// <summary>Finds the overridden callbacks of an assembly's component classes in advance. Safe on any thread.</summary>
    public static void CacheCallbacks(System.Reflection.Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)))
            {
                OverriddenCallbacks.ForType(type);
            }
        }
    }

    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;
    public bool IsDestroyed { get; internal set; }

    /// <summary>
    /// A disabled component gets no start and no updates, but its object stays active and its coroutines go on.
    /// </summary>
    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
            {
                return;
            }
            enabled = value;
            if (IsAwake && !IsDestroyed)
            {
                RefreshActiveState();
            }
        }
    }

    public bool IsActiveAndEnabled => enabled && Object.IsActive && !IsDestroyed;

    public T? Get<T>()
        where T : class => Object.Get<T>();

    /// <summary>
    /// Starts a coroutine, which runs at once up to its first wait. It ends when the object is destroyed or
    /// deactivated.
    /// </summary>
    public Coroutine Run(IEnumerator<Wait> steps) => Coroutines.Start(this, steps);

    /// <summary>
    /// Stops this component's coroutines. If one of them calls this itself, its code up to the next wait still runs.
    /// </summary>
    public void StopCoroutines() => Coroutines.StopAll(this);

    /// <summary>Called once, when the object first becomes active, even if the component is disabled.</summary>
    protected virtual void OnWake() { }

    protected virtual void OnEnabled() { }

    /// <summary>Called once, before the first update and after everything in the scene has woken.</summary>
    protected virtual void OnStart() { }

    protected virtual void OnFixedStep() { }

    protected virtual void OnUpdate() { }

    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    protected virtual void OnFocus(bool focused) { }

    protected virtual void OnPause(bool paused) { }

    protected virtual void OnQuit() { }

    protected virtual void OnLowMemory() { }

    internal void CallStart()
    {
        Started = true;
        using var section = ProfilerSections.Begin("start", this);
        try
        {
            OnStart();
        }
        catch (Exception fault) when (World.TryHandleException(fault)) { }
    }

    internal void CallFixedStep() => OnFixedStep();

    internal void CallUpdate() => OnUpdate();

    internal void CallLateUpdate() => OnLateUpdate();

    internal void CallDestroyed()
    {
        try
        {
            OnDestroyed();
        }
        catch (Exception fault) when (World.TryHandleException(fault)) { }
    }

    internal void CallFocus(bool focused) => OnFocus(focused);

    internal void CallPause(bool paused) => OnPause(paused);

    internal void CallQuit() => OnQuit();

    internal void CallLowMemory() => OnLowMemory();

    internal void Wake()
    {
        if (!IsAwake)
        {
            IsAwake = true;
            using var section = ProfilerSections.Begin("wake", this);
            try
            {
                OnWake();
            }
            catch (Exception fault) when (World.TryHandleException(fault)) { }
        }
        RefreshActiveState();
    }

    /// <summary>
    /// Adds the component to the frame loop, or removes it, after the component or its object was enabled or disabled.
    /// </summary>
    internal void RefreshActiveState()
    {
        bool live = IsAwake && enabled && Object.IsActive && !IsDestroyed;
        if (live == IsInFrameLoop)
        {
            return;
        }
        IsInFrameLoop = live;
        if (live)
        {
            World.AddToFrameLoop(this);
        }
        else
        {
            World.RemoveFromFrameLoop(this);
        }
        try
        {
            if (live)
            {
                OnEnabled();
            }
            else
            {
                OnDisabled();
            }
        }
        catch (Exception fault) when (World.TryHandleException(fault)) { }
    }
}
