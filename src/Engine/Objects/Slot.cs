namespace Engine;

/// <summary>
/// A static place for something that lives in a scene. It reads as none once that is destroyed, and lets go of it with
/// the scene: a plain static field would keep the whole scene in memory.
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
