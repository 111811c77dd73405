namespace Strikora.TournamentScreens;

/// <summary>A stop on a cup's map. Its appearance follows from the saved progress that <see cref="Setup"/> gets.</summary>
public interface ICupNode
{
    /// <summary>Opacity (0 to 1) of the ring that keeps growing out of the stop and fading.</summary>
    float RippleOpacity { get; }

    /// <param name="forceLock">
    /// Whether the stop looks locked although it is open, because its opening animation is still to come.
    /// </param>
    void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);
}
