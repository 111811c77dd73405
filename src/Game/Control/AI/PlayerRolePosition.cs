namespace Strikora.Control;

/// <summary>A player's line.</summary>
public enum PlayerRolePosition
{
    None = 0,
    Defender = 1,
    Midfielder = 2,
    Attacker = 3,
    Goalkeeper = 4,
}
