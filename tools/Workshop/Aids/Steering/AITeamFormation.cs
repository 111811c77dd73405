namespace Strikora.Workshop;

/// <summary>
/// The formation of a test team. Slot 0 belongs to the goalkeeper and is empty, because the test teams have none.
/// </summary>
sealed class AITeamFormation(TeamFormationPosition?[] positions)
{
    public IEnumerable<TeamFormationPosition> Positions => positions.OfType<TeamFormationPosition>();

    public TeamFormationPosition? Position(int index) => positions.ElementAtOrDefault(index);
}
