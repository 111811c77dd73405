namespace Strikora.Workshop;

/// <summary>Links a tackle collider to its player.</summary>
public sealed class PlayerTackle : Component
{
    public SoccerPlayer? parentPlayer;
    public SoccerPlayer? ParentPlayer => parentPlayer;
}
