namespace Strikora.Progression;

/// <summary>An entry of the definition data. Other entries refer to it by its ID.</summary>
public abstract class BaseDatabaseDefinition
{
    public string Name { get; init; } = "";
    public int Id { get; init; }
}
