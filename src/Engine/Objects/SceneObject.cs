namespace Engine;

/// <summary>
/// An object in a scene: a name, a transform and components. It wakes at once, or as soon as the scene or template to which
/// it belongs is complete.
/// </summary>
public sealed class SceneObject : IDestroyable
{
    readonly List<Component> components = [];
    readonly WakeGroup? wakeGroup;
    bool isDestroyPending;

    public SceneObject(string name, Transform? parent = null)
    {
        Name = name;
        Transform = new(this);
        wakeGroup = WakeGroup.Current;
        Scene = parent?.Object.Scene ?? wakeGroup?.Scene ?? Scenes.Active;
        Scene.Add(this);
        wakeGroup?.Add(this);
        if (parent != null)
        {
            Transform.SetParent(parent, keepWorld: false);
        }
    }

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public Transform Transform { get; }
    public Scene Scene { get; private set; }
    public bool IsDestroyed { get; private set; }
    public IReadOnlyList<Component> Components => components;

    /// <summary>The object's own active flag. An inactive object also deactivates its children.</summary>
    public bool IsActiveItself { get; private set; } = true;
    public bool IsActive
    {
        get
        {
            for (var ancestor = Transform; ancestor != null; ancestor = ancestor.Parent)
            {
                if (!ancestor.Object.IsActiveItself)
                {
                    return false;
                }
            }
            return !IsDestroyed;
        }
    }
    bool IsBeingBuilt => wakeGroup is { IsFinished: false };

    public void SetActive(bool on)
    {
        if (IsActiveItself == on || IsDestroyed)
        {
            return;
        }
        IsActiveItself = on;
        if (!IsBeingBuilt)
        {
            RefreshActiveState();
        }
    }

    public T Add<T>()
        where T : Component, new() => Add(new T());

    /// <summary>
    /// Adds a component that must be prepared by method calls before it wakes. To set only fields, use <c>Add(new T { ...
    /// })</c>, where the compiler checks the required ones.
    /// </summary>
    public T Add<T>(Action<T> prepare)
        where T : Component, new()
    {
        var component = new T();
        prepare(component);
        return Add(component);
    }

    public T Add<T>(T component)
        where T : Component
    {
        if (component.Object != null)
        {
            throw new InvalidOperationException($"{typeof(T).Name} already belongs to \"{component.Object.Name}\".");
        }
        component.Object = this;
        components.Add(component);
        if (!IsBeingBuilt && IsActive)
        {
            component.Wake();
        }
        return component;
    }

    /// <summary>Returns the first component of a class, a subclass or an interface, or null.</summary>
    public T? Get<T>()
        where T : class
    {
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is T found && !components[i].IsDestroyed)
            {
                return found;
            }
        }
        return null;
    }

    public T? GetInParents<T>()
        where T : class
    {
        for (var ancestor = Transform; ancestor != null; ancestor = ancestor.Parent)
        {
            if (ancestor.Object.Get<T>() is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public T? GetInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !IsActiveItself)
        {
            return null;
        }
        if (Get<T>() is { } own)
        {
            return own;
        }
        foreach (var child in Transform.Children)
        {
            if (child.Object.GetInChildren<T>(includeInactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public IEnumerable<T> GetAllInChildren<T>(bool includeInactive = false)
        where T : class
    {
        if (!includeInactive && !IsActiveItself)
        {
            yield break;
        }
        foreach (var component in components.ToArray())
        {
            if (component is T found)
            {
                yield return found;
            }
        }
        foreach (var child in Transform.Children.ToArray())
        {
            foreach (var found in child.Object.GetAllInChildren<T>(includeInactive))
            {
                yield return found;
            }
        }
    }

    public void KeepAcrossScenes()
    {
        Transform.SetParent(null);
        MoveTo(Scenes.PersistentScene);
    }

    /// <summary>Destroys the object and its children at the end of this frame.</summary>
    public void Destroy()
    {
        if (isDestroyPending || IsDestroyed)
        {
            return;
        }
        isDestroyPending = true;
        World.DestroyAtFrameEnd(this);
    }

    public void Destroy(Component component)
    {
        if (!components.Contains(component) || component.IsDestroyed)
        {
            return;
        }
        TearDown(component);
        components.Remove(component);
    }

    public void DestroyNow()
    {
        if (IsDestroyed)
        {
            return;
        }
        Deactivate();
        TearDown();
        Transform.SetParent(null);
    }

    void Deactivate()
    {
        IsActiveItself = false;
        RefreshActiveState();
    }

    void TearDown()
    {
        foreach (var child in Transform.Children.ToArray())
        {
            child.Object.TearDown();
        }
        foreach (var component in components.ToArray())
        {
            TearDown(component);
        }
        IsDestroyed = true;
        Scene.Remove(this);
    }

    static void TearDown(Component component)
    {
        if (component.IsDestroyed)
        {
            return;
        }
        component.Enabled = false;
        Coroutines.StopAll(component);
        if (component.IsAwake)
        {
            component.CallDestroyed();
        }
        component.IsDestroyed = true;
    }

    internal void MoveTo(Scene scene)
    {
        if (scene != Scene)
        {
            Scene.Remove(this);
            Scene = scene;
            scene.Add(this);
        }
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].Object.MoveTo(scene);
        }
    }

    internal void OnParentChanged()
    {
        if (!IsBeingBuilt && !IsDestroyed)
        {
            RefreshActiveState();
        }
    }

    /// <summary>Enables or disables components after this object or a parent was activated or deactivated.</summary>
    internal void RefreshActiveState()
    {
        bool on = IsActive;
        for (int i = 0; i < components.Count; i++)
        {
            if (on)
            {
                components[i].Wake();
            }
            else
            {
                components[i].RefreshActiveState();
                Coroutines.StopAll(components[i]);
            }
        }
        for (int i = 0; i < Transform.Children.Count; i++)
        {
            Transform.Children[i].Object.RefreshActiveState();
        }
    }

    internal void WakeComponents()
    {
        if (!IsActive)
        {
            return;
        }
        for (int i = 0; i < components.Count; i++)
        {
            components[i].Wake();
        }
    }

    public override string ToString() => Name;
}
