namespace Strikora.Workshop;

/// <summary>
/// The formation of a team in the steering test. Slot 0 is for a goalkeeper and stays empty, because these teams have none.
/// </summary>
sealed class AITeamFormation(TeamFormationPosition?[] positions)
{
    public IEnumerable<TeamFormationPosition> Positions => positions.OfType<TeamFormationPosition>();

    public TeamFormationPosition? Position(int index) => positions.ElementAtOrDefault(index);
}
