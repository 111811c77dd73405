namespace Strikora.Control;

/// <summary>Places laid out in a scene, one a player.</summary>
public class TeamPositionsBase : Component
{
    public Transform[] positions = [];

    public virtual Transform PositionByIndex(int index) => positions[index];
}
