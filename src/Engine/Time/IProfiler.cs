namespace Engine;

/// <summary>Receives a call whenever a profiling section begins or ends.</summary>
public interface IProfiler
{
    void BeginSection(string name, object? subject);

    /// <summary>Ends the section that began last.</summary>
    void EndSection();
}
