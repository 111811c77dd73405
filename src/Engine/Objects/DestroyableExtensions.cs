namespace Engine;

/// <summary>Anything that can be destroyed, by itself or with its scene.</summary>
public interface IDestroyable
{
    bool IsDestroyed { get; }
}

public static class DestroyableExtensions
{
    /// <summary>
    /// Returns the object, or null once it has been destroyed. Use this for every reference that is kept longer than a
    /// frame.
    /// </summary>
    public static T? IfAlive<T>(this T? one)
        where T : class, IDestroyable => one is { IsDestroyed: false } ? one : null;
}
