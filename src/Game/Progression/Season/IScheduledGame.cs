namespace Strikora.Progression;

/// <summary>A match to come between two teams.</summary>
public interface IScheduledGame
{
    int Round { get; }
    int HomeTeamId { get; }
    int AwayTeamId { get; }
}
