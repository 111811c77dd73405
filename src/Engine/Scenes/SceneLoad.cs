namespace Engine;

/// <summary>
/// A running scene load. While <see cref="AllowActivation"/> is false, its progress stops at 0.9. The load completes after
/// the start callbacks of the scene's components.
/// </summary>
public sealed class SceneLoad : Operation
{
    const float ProgressWhenBuilt = .9f;

    /// <summary>
    /// Sets how much progress each step adds. The number of steps isn't known ahead, so progress only approaches its end.
    /// </summary>
    const float ProgressPerStep = .15f;

    readonly IEnumerator<Wait> builder;
    readonly WakeGroup wakeGroup;
    Wait wait;
    float secondsLeft;
    int finishedSteps;

    internal SceneLoad(Scene scene, bool replacesOthers, Func<Scene, IEnumerator<Wait>> content)
    {
        Scene = scene;
        ReplacesOthers = replacesOthers;
        wakeGroup = new(scene);
        builder = content(scene);
    }

    public Scene Scene { get; }

    /// <summary>
    /// Why the load has ended without its scene: the content could not be built, or another scene was loaded first.
    /// </summary>
    public Exception? Error { get; private set; }

    /// <summary>Whether the load has succeeded or failed.</summary>
    public bool HasEnded => IsDone || Error != null;
    internal bool ReplacesOthers { get; }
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
