namespace Engine;

/// <summary>
/// Objects that are being put together and wake only when all of them are complete, in the order in which they were
/// made: a loading scene, or a copy of a template.
/// </summary>
sealed class Assembly(Scene scene)
{
    readonly List<SceneObject> made = [];

    /// <summary>The assembly that new objects are added to.</summary>
    public static Assembly? Current { get; private set; }

    public readonly Scene Scene = scene;
    public bool Finished { get; private set; }

    public void Add(SceneObject one) => made.Add(one);

    /// <summary>All objects made inside belong to this assembly.</summary>
    public Scope Open() => new(this);

    public void Finish()
    {
        Finished = true;
        for (int i = 0; i < made.Count; i++)
        {
            if (!made[i].IsDestroyed)
            {
                made[i].WakeAssembled();
            }
        }
        made.Clear();
    }

    public readonly struct Scope : IDisposable
    {
        readonly Assembly? outer;

        public Scope(Assembly inner)
        {
            outer = Current;
            Current = inner;
        }

        public void Dispose() => Current = outer;
    }
}
