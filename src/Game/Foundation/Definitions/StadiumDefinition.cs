namespace Strikora.Foundation;

public sealed class StadiumDefinition : BaseDatabaseDefinition
{
    /// <summary>The scene that holds the stadium.</summary>
    public int SceneId { get; init; }
}
