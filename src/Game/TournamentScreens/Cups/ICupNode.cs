namespace Strikora.TournamentScreens;

/// <summary>A stop on a cup's map. It keeps no progress of its own: its look follows from its item.</summary>
public interface ICupNode
{
    /// <param name="forceLock">It looks locked although it is open, until an animation opens it.</param>
    void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);
}
