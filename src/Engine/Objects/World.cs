namespace Engine;

/// <summary>
/// Everything that lives, and the order in which a frame calls it. Nothing here needs a window: whoever drives the
/// game calls <see cref="Frame"/> with the seconds that have passed.
/// </summary>
public static class World
{
    static readonly Roster fixedSteps = new();
    static readonly Roster updates = new();
    static readonly Roster lateUpdates = new();
    static readonly List<Component> newcomers = [];
    static readonly List<Component> starting = [];
    static readonly List<SceneObject> doomed = [];
    static float owed;

    /// <summary>
    /// Judges what goes wrong in somebody's turn. True: only that turn is lost and the game goes on. Without a judge
    /// every fault comes out of <see cref="Frame"/>.
    /// </summary>
    public static Func<Exception, bool>? Forgives { get; set; }

    internal static bool Forgiven(Exception fault) => Forgives?.Invoke(fault) == true;

    /// <summary>Called after each fixed step's components, to move bodies and report what met.</summary>
    public static event Action? PhysicsStep;

    // Around all fixed steps of a frame, so that they see bodies where they are and the rest where they are drawn.
    public static event Action? BeforeSteps;
    public static event Action? AfterSteps;

    /// <summary>Between the routines and the late updates.</summary>
    public static event Action? Animate;

    /// <summary>Raised when the frame is to be drawn.</summary>
    public static event Action? Draw;

    /// <summary>At the beginning of a frame, before anybody's turn.</summary>
    public static event Action? FrameBegins;

    /// <summary>Share of a fixed step that has passed since the last one, for drawing between two poses.</summary>
    public static float StepShare => owed / Time.FixedStep;

    /// <summary>Drops the accumulated part of a fixed step, so that a scene plays the same whatever came before it.</summary>
    internal static void DropStepRemainder() => owed = 0;

    public static void Frame(float seconds)
    {
        Time.Advance(seconds);
        Scenes.Advance();
        StartNewcomers();
        Scenes.ReportLoaded();
        Input.Advance();
        FrameBegins.Raise();

        owed = MathF.Min(owed + Time.Delta, Time.MostCaughtUp);
        if (owed >= Time.FixedStep)
        {
            BeforeSteps.Raise();
        }
        while (owed >= Time.FixedStep)
        {
            owed -= Time.FixedStep;
            fixedSteps.Call("step", static c => c.CallFixedStep());
            using (Turns.Of("physics"))
            {
                PhysicsStep.Raise();
            }
        }
        AfterSteps.Raise();

        updates.Call("update", static c => c.CallUpdate());
        Routines.Advance();
        using (Turns.Of("animation"))
        {
            Animate.Raise();
        }
        lateUpdates.Call("late update", static c => c.CallLateUpdate());
        using (Turns.Of("picture"))
        {
            Draw.Raise();
        }
        Routines.EndFrame();
        BuryDoomed();
    }

    /// <summary>Start handlers may create objects that start in the same frame.</summary>
    static void StartNewcomers()
    {
        while (newcomers.Count > 0)
        {
            starting.AddRange(newcomers);
            newcomers.Clear();
            for (int i = 0; i < starting.Count; i++)
            {
                var one = starting[i];
                if (one.Started || !one.Live)
                {
                    continue;
                }
                one.CallStart();
            }
            starting.Clear();
        }
    }

    internal static void Join(Component one)
    {
        if (!one.Started)
        {
            newcomers.Add(one);
        }
        var calls = one.Calls;
        if (calls.FixedStep)
        {
            fixedSteps.Add(one, calls.UpdateOrder);
        }
        if (calls.Update)
        {
            updates.Add(one, calls.UpdateOrder);
        }
        if (calls.LateUpdate)
        {
            lateUpdates.Add(one, calls.LateOrder);
        }
    }

    internal static void Leave(Component one)
    {
        var calls = one.Calls;
        if (calls.FixedStep)
        {
            fixedSteps.Remove(one, calls.UpdateOrder);
        }
        if (calls.Update)
        {
            updates.Remove(one, calls.UpdateOrder);
        }
        if (calls.LateUpdate)
        {
            lateUpdates.Remove(one, calls.LateOrder);
        }
    }

    internal static void Doom(SceneObject one) => doomed.Add(one);

    static void BuryDoomed()
    {
        for (int i = 0; i < doomed.Count; i++)
        {
            doomed[i].DestroyNow();
        }
        doomed.Clear();
    }

    /// <summary>Calls every living component, including those kept across scenes.</summary>
    public static void Tell(Action<Component> call)
    {
        foreach (var scene in Scenes.Everywhere.ToArray())
        {
            foreach (var one in scene.Objects.ToArray())
            {
                foreach (var component in one.Components.ToArray())
                {
                    if (!component.Woken || component.IsDestroyed || !one.IsActive)
                    {
                        continue;
                    }
                    try
                    {
                        call(component);
                    }
                    catch (Exception fault) when (Forgiven(fault)) { }
                }
            }
        }
    }

    public static void Focus(bool focused) => Tell(c => c.CallFocus(focused));

    public static void Pause(bool paused) => Tell(c => c.CallPause(paused));

    public static void LowMemory() => Tell(c => c.CallLowMemory());

    /// <summary>Tells all components that the game quits, destroys all objects and saves the preferences.</summary>
    public static void Quit()
    {
        Tell(c => c.CallQuit());
        Clear();
        Preferences.Save();
    }

    /// <summary>Ends every object and routine; the next frame begins an empty world.</summary>
    public static void Clear()
    {
        Scenes.Clear();
        Routines.Clear();
        newcomers.Clear();
        starting.Clear();
        doomed.Clear();
        owed = 0;
    }

    /// <summary>The first living component of a class, kept objects included.</summary>
    public static T? Find<T>()
        where T : class
    {
        if (Scenes.Kept.Find<T>() is { } kept)
        {
            return kept;
        }
        if (Scenes.Nowhere?.Find<T>() is { } stray)
        {
            return stray;
        }
        for (int i = 0; i < Scenes.Loaded.Count; i++)
        {
            if (Scenes.Loaded[i].Find<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public static IEnumerable<T> FindAll<T>()
        where T : class =>
        from scene in Scenes.Everywhere.ToArray()
        from one in scene.Objects.ToArray()
        where one.IsActive
        from component in one.Components
        where component is T && !component.IsDestroyed
        select (T)(object)component;
}
