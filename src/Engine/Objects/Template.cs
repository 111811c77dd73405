namespace Engine;

/// <summary>Builds new copies of an object with its components and children.</summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    public SceneObject Create(Transform? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        // The copy wakes together with the scene or template to which it belongs.
        if (WakeGroup.Current != null)
        {
            return Build(parent, position, rotation);
        }
        var wakeGroup = new WakeGroup(parent?.Object.Scene ?? Scenes.Active);
        SceneObject made;
        using (wakeGroup.Open())
        {
            made = Build(parent, position, rotation);
        }
        wakeGroup.Finish();
        return made;
    }

    /// <summary>Creates an instance and returns its component of this type.</summary>
    public T Create<T>(Transform? parent = null, Vector3 position = default, Quaternion? rotation = null)
        where T : class =>
        Create(parent, position, rotation).GetInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The template \"{Name}\" has no {typeof(T).Name}.");

    /// <summary>Returns a template that builds the same object and then calls another function on it.</summary>
    public Template ExtendedBy(Action<SceneObject> more) => new(Name, build + more);

    SceneObject Build(Transform? parent, Vector3 position, Quaternion? rotation)
    {
        var root = new SceneObject(Name, parent);
        root.Transform.LocalPosition = position;
        if (rotation is { } startRotation)
        {
            root.Transform.LocalRotation = startRotation;
        }
        build(root);
        return root;
    }
}
