namespace Strikora.TournamentScreens;

/// <summary>A stop on a cup's map, which shows the saved progress.</summary>
public interface ICupNode
{
    /// <summary>Opacity (0 to 1) of the rings that spread from the stop.</summary>
    float RippleOpacity { get; }

    /// <param name="forceLock">
    /// Whether the stop looks locked although it is open, because its opening animation is still to come.
    /// </param>
    void Setup(CupProgressNode item, TeamDefinition? myTeam, bool forceLock);
}
