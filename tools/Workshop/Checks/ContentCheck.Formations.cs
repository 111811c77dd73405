namespace Strikora.Workshop.Checks;

public sealed partial class ContentCheck
{
    const int GridColumns = 43;
    const int GridRows = 25;
    const int MaxCellsInMovementArea = 256;

    void CheckFormations()
    {
        Require(content.Formations.Count >= 3, "formations", "too few");
        foreach (var (name, formation) in content.Formations)
        {
            string at = $"formations/{name}";
            var slots = formation.Positions;
            Require(slots.Length == 11, at, "needs eleven slots");
            Require(
                slots.Count(s => s.Role.Position == PlayerRolePosition.Goalkeeper) == 1,
                at,
                "needs one goalkeeper"
            );
            Require(
                slots[^1].Role == new PlayerRole(PlayerRolePosition.Attacker, PlayerRoleSide.Center),
                at,
                "the last slot kicks off: it must be the centre forward"
            );
            RequireUnique($"{at}, cell in defence", slots.Select(s => s.DefenseRegionIndex));
            RequireUnique($"{at}, cell in attack", slots.Select(s => s.AttackRegionIndex));
            var covered = new HashSet<(int, int)>();
            for (int i = 0; i < slots.Length; i++)
            {
                CheckFormationSlot($"{at}, slot {i}", slots[i], covered);
            }
            Require(
                covered.Count >= .95 * GridColumns * GridRows,
                at,
                $"no player may go to {GridColumns * GridRows - covered.Count} cells of the pitch"
            );
        }
    }

    void CheckFormationSlot(string at, FormationPosition slot, HashSet<(int, int)> covered)
    {
        int[] indexes = [slot.AttackRegionIndex, slot.DefenseRegionIndex, slot.MoveStartIndex, slot.MoveEndIndex];
        if (indexes.Any(i => i is < 0 or >= GridColumns * GridRows))
        {
            errors.Add($"{at}: a cell outside the pitch");
            return;
        }
        if (
            indexes.Select(i => (X: i % GridColumns, Y: i / GridColumns)).ToArray()
            is not [var attack, var defence, var one, var other]
        )
        {
            return;
        }
        int left = Math.Min(one.X, other.X);
        int right = Math.Max(one.X, other.X);
        int low = Math.Min(one.Y, other.Y);
        int high = Math.Max(one.Y, other.Y);
        bool Inside((int X, int Y) cell) => cell.X >= left && cell.X <= right && cell.Y >= low && cell.Y <= high;
        Require(
            (right - left + 1) * (high - low + 1) <= MaxCellsInMovementArea,
            at,
            $"may move in at most {MaxCellsInMovementArea} cells"
        );
        Require(
            Inside(attack) && Inside(defence),
            at,
            "must have its cells in attack and defence where the player may move"
        );
        Require(defence.X <= GridColumns / 2 - 1, at, "would start in the other half");
        Require(attack.X >= defence.X, at, "stands farther back in attack than in defence");
        var (position, side) = slot.Role;
        if (
            position == PlayerRolePosition.Attacker
            || (position == PlayerRolePosition.Midfielder && side == PlayerRoleSide.Center)
        )
        {
            Require(
                right == GridColumns - 1 && low <= 13 && high >= 11,
                at,
                "must be allowed to reach the goal, or the player never shoots"
            );
        }
        if (side != PlayerRoleSide.Center)
        {
            Require(side == PlayerRoleSide.Left == attack.Y > GridRows / 2, at, "stands on the wrong side");
        }
        if (position == PlayerRolePosition.Goalkeeper)
        {
            return;
        }
        for (int x = left; x <= right; x++)
        {
            for (int y = low; y <= high; y++)
            {
                covered.Add((x, y));
            }
        }
    }

    void CheckSounds()
    {
        foreach (var sound in Sounds.Effects)
        {
            foreach (var clip in sound.Clips)
            {
                Require(clip.LengthSeconds > .05f, $"sounds {sound.Type}", $"{clip.Name} is missing or empty");
            }
        }
        foreach (var clip in new[] { Sounds.MenuMusic, Sounds.Crowd })
        {
            Require(clip.LengthSeconds > 10, "sounds", $"{clip.Name} is missing or too short");
        }
    }
}
