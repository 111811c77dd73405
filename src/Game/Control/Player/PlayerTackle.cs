namespace Strikora.Control;

/// <summary>Says whose tackle a collider belongs to.</summary>
public sealed class PlayerTackle : Component
{
    public SoccerPlayer? parentPlayer;
    public SoccerPlayer? ParentPlayer => parentPlayer;
}
