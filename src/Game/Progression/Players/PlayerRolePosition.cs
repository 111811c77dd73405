namespace Strikora.Progression;

/// <summary>The line of the formation in which a player plays.</summary>
public enum PlayerRolePosition
{
    None = 0,
    Defender = 1,
    Midfielder = 2,
    Attacker = 3,
    Goalkeeper = 4,
}
