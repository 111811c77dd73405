namespace Strikora.Control;

/// <summary>What players know of a team.</summary>
public interface ITeamView
{
    FieldSide FieldSide { get; }
    ITeamView OtherTeam { get; }
    TeamAdvantage Advantage { get; }

    /// <summary>Whether the team is behind and the match is nearly over.</summary>
    bool NeedsGoal { get; }

    /// <summary>The goalkeeper first, then the field players in the order of the formation.</summary>
    IPlayerView[] Players { get; }
}
