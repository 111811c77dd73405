namespace Strikora.Control;

/// <summary>A team's shape: one slot a player, the goalkeeper's among them.</summary>
public sealed record FormationSO(FormationPosition[] Positions)
{
    /// <summary>The first slot of that line and side, or none.</summary>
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
