namespace Strikora.Control;

/// <summary>One slot of a formation. Cell indexes are written for a team that defends the left half.</summary>
public sealed record FormationPosition(
    int AttackRegionIndex,
    int DefenseRegionIndex,
    int MoveStartIndex,
    int MoveEndIndex,
    PlayerRole Role
);
