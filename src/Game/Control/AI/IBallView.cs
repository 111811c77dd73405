namespace Strikora.Control;

/// <summary>What the computer's players know of the ball.</summary>
public interface IBallView
{
    Vector3 Position { get; }
    Vector3 Target { get; }
    IPlayerView? Owner { get; }
    IPlayerView? PreviousOwner { get; }
    bool IsMovingAI { get; }
    bool IsPassed { get; }

    /// <summary>Whether the ball has touched the pitch since the last kick.</summary>
    bool CanBeFocused { get; }

    /// <summary>Returns where a player who starts running from a position reaches the moving ball.</summary>
    Vector3 MeetingPoint(Vector3 from);
}
