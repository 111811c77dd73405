namespace Engine;

/// <summary>
/// A reference to an object in a scene, for static fields. It becomes null when the object is destroyed, so that it doesn't
/// keep the whole scene in memory.
/// </summary>
public sealed class SceneReference<T>
    where T : class, IDestroyable
{
    T? target;

    public SceneReference() => Scenes.SceneUnloaded += _ => target = target.IfAlive();

    public T? Value
    {
        get => target.IfAlive();
        set => target = value;
    }
}
