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

/// <summary>A slot of the test bed's formation, in the space of a team on the right side.</summary>
sealed record TeamFormationPosition(
    TeamPositionType Type,
    TeamPositionSide Side,
    Vector3 DefendingPosition,
    Vector3 AttackingPosition
);
