namespace Strikora.Control;

/// <summary>What the computer's players know of the match.</summary>
public interface IMatchView
{
    bool IsPlaying { get; }
    bool IsPaused { get; }
    IBallView Ball { get; }
}
