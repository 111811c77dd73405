using Strikora.Menu;

namespace Strikora.TournamentScreens;

static class CupProgressExtensions
{
    public static NodeState StateOnMap(this CupProgressNode item, bool forceLock) =>
        forceLock || !item.Open ? NodeState.Locked
        : item.Completed ? NodeState.Done
        : NodeState.Open;

    /// <summary>The opponent in a cup match; null until the draw has decided it.</summary>
    public static TeamDefinition? Opponent(this CupMatchProgressNode match) =>
        Database.Teams.GetTeamById(match.EnemyTeamId);
}
