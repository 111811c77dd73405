namespace Engine;

/// <summary>
/// A recipe for an object and its children. Each copy is built anew, so that references between its parts stay within the
/// copy. A copy wakes at once.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    public SceneObject Create(Transform? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        // Inside a loading scene or another template the copy wakes with everything else there.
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
