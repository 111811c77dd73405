namespace Strikora.TournamentScreens;

/// <summary>A stop on a cup's map. It keeps no progress of its own: its look follows from its item.</summary>
public interface ICupNode
{
    /// <summary>How strongly it sends out its wave just now, 0 to 1.</summary>
    float WaveAlpha { get; }

    /// <param name="forceLock">It looks locked although it is open, until an animation opens it.</param>
    void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);
}
