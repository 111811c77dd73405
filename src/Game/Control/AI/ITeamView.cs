namespace Strikora.Control;

/// <summary>What they know of a side.</summary>
public interface ITeamView
{
    FieldSide FieldSide { get; }
    ITeamView OtherTeam { get; }

    /// <summary>The goalkeeper first, then the field players in the order of the formation.</summary>
    IPlayerView[] Players { get; }
}
