namespace Engine;

/// <summary>Objects that come and go together. Its content is written in C#, one builder for each number.</summary>
public sealed class Scene(int number, string name)
{
    readonly List<SceneObject> objects = [];

    public int Number { get; } = number;
    public string Name { get; } = name;
    public bool IsLoaded { get; internal set; }
    /// <summary>In the order in which they were made.</summary>
    public IReadOnlyList<SceneObject> Objects => objects;

    internal void Add(SceneObject one) => objects.Add(one);
    internal void Remove(SceneObject one) => objects.Remove(one);

    internal void End()
    {
        IsLoaded = false;
        foreach (var one in objects.ToArray()) if (one.Transform.Parent == null) one.DestroyNow();
        foreach (var one in objects.ToArray()) one.DestroyNow();
    }
}
