namespace Engine;

/// <summary>
/// Objects that are being built together, such as those of a loading scene. Once all are complete, they wake in the order in
/// which they were created.
/// </summary>
sealed class WakeGroup(Scene scene)
{
    readonly List<SceneObject> objects = [];

    /// <summary>The group that new objects are added to.</summary>
    public static WakeGroup? Current { get; private set; }

    public readonly Scene Scene = scene;
    public bool IsFinished { get; private set; }

    public void Add(SceneObject sceneObject) => objects.Add(sceneObject);

    /// <summary>Adds all new objects to this group until the result is disposed.</summary>
    public Scope Open() => new(this);

    public void Finish()
    {
        IsFinished = true;
        for (int i = 0; i < objects.Count; i++)
        {
            if (!objects[i].IsDestroyed)
            {
                objects[i].WakeComponents();
            }
        }
        objects.Clear();
    }

    public readonly struct Scope : IDisposable
    {
        readonly WakeGroup? outerGroup;

        public Scope(WakeGroup inner)
        {
            outerGroup = Current;
            Current = inner;
        }

        public void Dispose() => Current = outerGroup;
    }
}
