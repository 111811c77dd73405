namespace Engine;

/// <summary>
/// A static reference to an object in a scene. It reads as null once the object is destroyed, and releases the object
/// with its scene. A plain static field would keep the whole scene in memory.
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
