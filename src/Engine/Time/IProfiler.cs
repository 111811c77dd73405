namespace Engine;

/// <summary>A profiler, which is told when each section of <see cref="ProfilerSections"/> begins and ends.</summary>
public interface IProfiler
{
    void BeginSection(string name, object? subject);

    /// <summary>Ends the section that began last.</summary>
    void EndSection();
}
