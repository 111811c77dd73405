namespace Strikora.Control;

/// <summary>
/// One player's slot in a formation. The indexes of grid cells are written for a team that defends the left half.
/// </summary>
public sealed record FormationPosition(
    int AttackRegionIndex,
    int DefenseRegionIndex,
    int MoveStartIndex,
    int MoveEndIndex,
    PlayerRole Role
);
