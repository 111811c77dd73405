namespace Engine;

/// <summary>
/// Profiling sections on the game's thread, for tools that find out what made a frame long. Without a profiler they cost
/// almost nothing.
/// </summary>
public static class ProfilerSections
{
    public static IProfiler? Profiler { get; set; }

    /// <summary>Begins a section that lasts until it is disposed. Sections may nest.</summary>
    public static Section Begin(string name, object? subject = null)
    {
        Profiler?.BeginSection(name, subject);
        return default;
    }

    public readonly ref struct Section
    {
        public void Dispose() => Profiler?.EndSection();
    }
}
