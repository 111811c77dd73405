namespace Strikora.Control;

/// <summary>The pitch as a grid: its size, its position in the world, and which cells are the goals.</summary>
public sealed class RegionFactory : Component
{
    public int NumRegionsX { get; set; } = PitchDimensions.AIGridColumns;
    public int NumRegionsY { get; set; } = PitchDimensions.AIGridRows;
    public int Count => NumRegionsX * NumRegionsY;

    public float FieldWidth => 2 * PitchDimensions.HalfLength;
    public float FieldHeight => 2 * PitchDimensions.HalfWidth;
    public float RegionWidth => NumRegionsX > 0 ? FieldWidth / NumRegionsX : 1;
    public float RegionHeight => NumRegionsY > 0 ? FieldHeight / NumRegionsY : 1;
    public Vector3 FieldStart => new(-PitchDimensions.HalfLength, 0, -PitchDimensions.HalfWidth);
    public float TackleSafeDistance => MathF.Min(RegionWidth, RegionHeight);

    // Indexes of the grid cells in the mouth of each goal, and of the central one. The home goal is in column 0.
    public int[] HomeGoalRegionIndexes { get; set; } = [430, 516, 602];
    public int[] AwayGoalRegionIndexes { get; set; } = [472, 558, 644];
    public int HomeGoalRefPoint { get; set; } = 516;
    public int AwayGoalRefPoint { get; set; } = 558;

    /// <summary>Returns the grid cells of the goal that a team attacks if it defends this half.</summary>
    public int[] AttackedGoalCells(FieldSide side) =>
        side == FieldSide.Left ? AwayGoalRegionIndexes : HomeGoalRegionIndexes;

    /// <summary>
    /// Whether to record, for the debugging overlay, how much weight each grid cell got from which source. This costs memory
    /// and time.
    /// </summary>
    public bool LogWeightTypeInfo { get; set; }

    public int PosToIndex(int x, int y) => x + y * NumRegionsX;

    public bool IndexIsValid(int index) => (uint)index < (uint)Count;

    /// <summary>Converts a world position into one relative to the grid's first corner.</summary>
    public Vector3 RawWorldPosToNormalized(Vector3 position) => position - FieldStart;

    /// <summary>The column and row of the grid cell under a world position, or (-1, -1) outside the grid.</summary>
    public (int X, int Y) CellAt(Vector3 position)
    {
        var fromCorner = RawWorldPosToNormalized(position);
        int x = (int)(fromCorner.X / RegionWidth);
        int y = (int)(fromCorner.Z / RegionHeight);
        return fromCorner.X >= 0 && fromCorner.Z >= 0 && x < NumRegionsX && y < NumRegionsY ? (x, y) : (-1, -1);
    }

    public int RawWorldPosToValidIndex(Vector3 position) =>
        CellAt(position) is (>= 0, _) cell ? PosToIndex(cell.X, cell.Y) : -1;

    public Vector3 RegionToWorldPos(float x, float y) =>
        FieldStart + new Vector3(RegionWidth * (x + 0.5f), 0, RegionHeight * (y + 0.5f));

    protected override void OnStart() => Game.Instance?.SetupHrisko(this);
}
