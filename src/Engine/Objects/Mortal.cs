namespace Engine;

/// <summary>Anything that can be destroyed, by itself or with its scene.</summary>
public interface IMortal
{
    bool IsDestroyed { get; }
}

public static class Mortal
{
    /// <summary>
    /// The object, or none once it has been destroyed. Whoever keeps a reference longer than a frame reads it through
    /// this: <c>target.Alive()?.Stop()</c>.
    /// </summary>
    public static T? Alive<T>(this T? one)
        where T : class, IMortal => one is { IsDestroyed: false } ? one : null;
}
