namespace Engine;

/// <summary>
/// A scene that is being loaded. Once built, it waits until <see cref="AllowActivation"/> is true. Then its components
/// start, and the load completes.
/// </summary>
public sealed class SceneLoad : Operation
{
    const float ProgressWhenBuilt = .9f;

    /// <summary>
    /// Sets how fast the progress grows with each step. The number of steps isn't known, so the progress slows down towards
    /// its end.
    /// </summary>
    const float ProgressPerStep = .15f;

    readonly IEnumerator<Wait> builder;
    readonly WakeGroup wakeGroup;
    Wait wait;
    float secondsLeft;
    int finishedSteps;

    internal SceneLoad(Scene scene, bool replacesLoadedScenes, Func<Scene, IEnumerator<Wait>> content)
    {
        Scene = scene;
        ReplacesLoadedScenes = replacesLoadedScenes;
        wakeGroup = new(scene);
        builder = content(scene);
    }

    public Scene Scene { get; }

    /// <summary>
    /// The reason why the load has failed: its scene could not be built, or another scene was loaded first.
    /// </summary>
    public Exception? Error { get; private set; }

    /// <summary>Whether the load has succeeded or failed.</summary>
    public bool HasEnded => IsDone || Error != null;
    internal bool ReplacesLoadedScenes { get; }
    internal bool IsBuilt { get; private set; }
    internal bool IsActivated { get; private set; }

    public bool AllowActivation { get; set; } = true;

    /// <summary>Runs the builder up to its next wait, once a frame, so that a loading indicator keeps moving.</summary>
    internal void Advance()
    {
        if (IsBuilt || !wait.IsOver(ref secondsLeft))
        {
            return;
        }
        using var section = ProfilerSections.Begin("build scene", Scene.Name);
        try
        {
            using (wakeGroup.Open())
            {
                if (builder.MoveNext())
                {
                    wait = builder.Current;
                    secondsLeft = builder.Current.Amount;
                }
                else
                {
                    IsBuilt = true;
                }
            }
        }
        catch (Exception fault)
        {
            Error = fault;
            if (!World.TryHandleException(fault))
            {
                throw;
            }
        }
        Progress = IsBuilt ? ProgressWhenBuilt : ProgressWhenBuilt * (1 - 1 / (1 + ++finishedSteps * ProgressPerStep));
    }

    internal void Activate()
    {
        IsActivated = true;
        using var section = ProfilerSections.Begin("wake scene", Scene.Name);
        wakeGroup.Finish();
    }

    internal void Cancel()
    {
        builder.Dispose();
        Error ??= new OperationCanceledException($"Another scene was loaded before \"{Scene.Name}\".");
    }
}
