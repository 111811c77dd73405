namespace Strikora.Workshop;

enum TeamPositionType
{
    Unknown = 0,
    Goalkeeper = 1,
    Defender = 2,
    Midfielder = 3,
    Attacker = 4,
}

enum TeamPositionSide
{
    Unknown = 0,
    Left = 1,
    Center = 2,
    Right = 3,
}

/// <summary>
/// A slot in the formation of the steering test. Its positions are those of a team that defends the right side.
/// </summary>
sealed record TeamFormationPosition(
    TeamPositionType Type,
    TeamPositionSide Side,
    Vector3 DefendingPosition,
    Vector3 AttackingPosition
);
