namespace Strikora.Progression;

/// <summary>A match between two teams in a schedule.</summary>
public interface IScheduledGame
{
    int Round { get; }
    int HomeTeamId { get; }
    int AwayTeamId { get; }
}
