namespace Engine;

/// <summary>A profiler, which is told when each section of <see cref="Turns"/> begins and ends.</summary>
public interface ITurnWatcher
{
    void Begins(string what, object? whose);

    /// <summary>Ends the section that began last.</summary>
    void Ends();
}
