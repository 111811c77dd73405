namespace Engine;

public interface ITurnWatcher
{
    void Begins(string what, object? whose);

    /// <summary>The turn that began last.</summary>
    void Ends();
}
