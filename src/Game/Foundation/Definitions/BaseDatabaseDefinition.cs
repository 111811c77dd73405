namespace Strikora.Foundation;

/// <summary>An entry of the data that others name by its id.</summary>
public abstract class BaseDatabaseDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
}
