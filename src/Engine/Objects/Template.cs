namespace Engine;

/// <summary>
/// A recipe for an object with all that hangs in it. Each copy is built anew, so references between its parts lead
/// into the same copy. The copy has woken when the call returns; it starts before its first update.
/// </summary>
public sealed class Template(string name, Action<SceneObject> build)
{
    public string Name { get; } = name;

    public SceneObject Create(Transform? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        // Inside a loading scene or another template the copy wakes with everything else there.
        if (Assembly.Current is { } outer)
        {
            return Build(parent, position, rotation);
        }
        var assembly = new Assembly(parent?.Object.Scene ?? Scenes.Active);
        SceneObject made;
        using (assembly.Open())
        {
            made = Build(parent, position, rotation);
        }
        assembly.Finish();
        return made;
    }

    /// <summary>Creates an instance and returns its component of this type.</summary>
    public T Create<T>(Transform? parent = null, Vector3 position = default, Quaternion? rotation = null)
        where T : class =>
        Create(parent, position, rotation).GetInChildren<T>(inactiveToo: true)
        ?? throw new InvalidOperationException($"The template \"{Name}\" has no {typeof(T).Name}.");

    /// <summary>A template that builds the same and then runs one more step.</summary>
    public Template With(Action<SceneObject> more) => new(Name, build + more);

    SceneObject Build(Transform? parent, Vector3 position, Quaternion? rotation)
    {
        var one = new SceneObject(Name, parent);
        one.Transform.LocalPosition = position;
        if (rotation is { } turn)
        {
            one.Transform.LocalRotation = turn;
        }
        build(one);
        return one;
    }
}
