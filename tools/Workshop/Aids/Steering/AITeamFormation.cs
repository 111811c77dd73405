namespace Strikora.Workshop;

/// <summary>The formation of a test team. Slot 0 is the goalkeeper's, whom the test bed doesn't have.</summary>
sealed class AITeamFormation(TeamFormationPosition?[] positions)
{
    public IEnumerable<TeamFormationPosition> Positions => positions.OfType<TeamFormationPosition>();

    public TeamFormationPosition? Position(int index) => positions.ElementAtOrDefault(index);
}
