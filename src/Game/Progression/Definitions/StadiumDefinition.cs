namespace Strikora.Progression;

public sealed class StadiumDefinition : BaseDatabaseDefinition
{
    /// <summary>Number of the scene that contains the stadium.</summary>
    public int SceneId { get; init; }
}
