namespace Strikora.Control;

/// <summary>A team's formation: one slot for each player, including the goalkeeper.</summary>
public sealed record FormationSO(FormationPosition[] Positions)
{
    /// <summary>Returns the formation's first slot for this position and side, or null if there is none.</summary>
    public FormationPosition? GetPositionByRole(PlayerRolePosition position, PlayerRoleSide side)
    {
        foreach (var p in Positions)
        {
            if (p.Role == new PlayerRole(position, side))
            {
                return p;
            }
        }
        return null;
    }
}
