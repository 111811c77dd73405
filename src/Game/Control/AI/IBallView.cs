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

    /// <summary>It has touched the pitch since the last kick.</summary>
    bool CanBeFocused { get; }

    /// <summary>Where somebody who runs from there gets to it.</summary>
    Vector3 MeetingPoint(Vector3 from);
}
