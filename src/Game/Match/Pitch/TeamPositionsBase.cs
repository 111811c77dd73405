namespace Strikora.Match;

/// <summary>Positions that are laid out in a scene, one for each player.</summary>
public class TeamPositionsBase : Component
{
    public Transform[] positions = [];

    public virtual Transform PositionByIndex(int index) => positions[index];
}
