namespace Engine;

/// <summary>
/// A static reference to an object in a scene. It reads as null once the object is destroyed, and releases the object
/// with its scene. A plain static field would keep the whole scene in memory.
/// </summary>
public sealed class Slot<T>
    where T : class, IMortal
{
    T? held;

    public Slot() => Scenes.SceneUnloaded += _ => held = held.Alive();

    public T? Value
    {
        get => held.Alive();
        set => held = value;
    }
}
