namespace Strikora.Control;

/// <summary>
/// One player's own copy of the grid: a weight and flags per cell, and the questions asked of it.
/// Queries write into the caller's list, return how many cells they wrote and stop when the list is full.
/// </summary>
public sealed class Regions : Component
{
    const int WidestView = 16;
    static readonly (sbyte X, sbyte Y)[][] Views = [.. Enum.GetValues<Heading>().Select(MakeView)];
    static readonly int WeightTypes = Enum.GetValues<RegionWeightType>().Length;

    RegionFactory _factory = null!;
    int _columns;
    int _rows;
    int[] _weights = [];
    int[] _offsets = [];
    int[] _offsetTimers = [];
    RegionFlags[] _flags = [];
    int[]? _weightTypeInfo;
    int _runningOffsets;

    public void Setup(RegionFactory factory)
    {
        _factory = factory;
        _columns = factory.NumRegionsX;
        _rows = factory.NumRegionsY;
        _weights = new int[factory.Count];
        _offsets = new int[factory.Count];
        _offsetTimers = new int[factory.Count];
        _flags = new RegionFlags[factory.Count];
        _weightTypeInfo = factory.LogWeightTypeInfo ? new int[factory.Count * WeightTypes] : null;
        _runningOffsets = 0;
    }

    public RegionFactory Factory => _factory;
    public Region this[int x, int y] => PosIsValid(x, y) ? new(this, x, y, x + y * _columns) : default;

    public bool PosIsValid(int x, int y) => (uint)x < (uint)_columns && (uint)y < (uint)_rows;

    public int Weight(int index) => _weights[index];

    public RegionFlags FlagsFor(int index) => _flags[index];

    public bool CheckFlag(int index, RegionFlags flag) => (_flags[index] & flag) == flag;

    public void SetFlag(int index, RegionFlags flag) => _flags[index] |= flag;

    /// <summary>What one source gave a cell in this pass; 0 unless the grid's factory asks for the record.</summary>
    public int WeightTypeInfo(int index, RegionWeightType type) =>
        _weightTypeInfo?[index * WeightTypes + (int)type] ?? 0;

    /// <summary>Starts a pass: no flags, and no weights but the timed offsets.</summary>
    public void ClearAll()
    {
        Array.Clear(_weights);
        Array.Clear(_flags);
        if (_weightTypeInfo != null)
        {
            Array.Clear(_weightTypeInfo);
        }
        if (_runningOffsets == 0)
        {
            return;
        }
        for (int i = 0; i < _weights.Length; i++)
        {
            if (_offsetTimers[i] == 0)
            {
                continue;
            }
            _weights[i] = _offsets[i];
            if (--_offsetTimers[i] == 0)
            {
                _runningOffsets--;
            }
        }
    }

    internal void AddOffset(int index, int offset, int timer)
    {
        if (_offsetTimers[index] == 0)
        {
            _runningOffsets++;
        }
        if (timer == 0)
        {
            _runningOffsets--;
        }
        _offsets[index] = offset;
        _offsetTimers[index] = timer;
    }

    public void AddRegionWeight(RegionWeightType type, Region r, int weight)
    {
        if (!r.IsValid)
        {
            return;
        }
        _weights[r.Index] += weight;
        if (_weightTypeInfo != null)
        {
            _weightTypeInfo[r.Index * WeightTypes + (int)type] += weight;
        }
    }

    public Region WorldPosToRegion(Vector3 position)
    {
        var (x, y) = _factory.CellAt(position);
        return x < 0 ? default : new(this, x, y, x + y * _columns);
    }

    /// <summary>The cell under a world position or, outside the pitch, the one nearest to it.</summary>
    public Region NearestRegion(Vector3 position)
    {
        Vector3 n = position - _factory.FieldStart;
        return this[
            (int)Math.Clamp(n.X / _factory.RegionWidth, 0, _columns - 1),
            (int)Math.Clamp(n.Z / _factory.RegionHeight, 0, _rows - 1)
        ];
    }

    public Vector3 RegionToWorldPos(Region r) => _factory.RegionToWorldPos(r.X, r.Y);

    /// <summary>Cells are written down for the left half; for the right half they are mirrored through the centre.</summary>
    public Region IndexToRegion(int index, FieldSide side)
    {
        if (!_factory.IndexIsValid(index))
        {
            return default;
        }
        if (side != FieldSide.Left)
        {
            index = _weights.Length - 1 - index;
        }
        return new(this, index % _columns, index / _columns, index);
    }

    /// <summary>Whether the cell is in the mouth of the goal that a team defending this half attacks.</summary>
    public bool IsAwayGoal(FieldSide side, Region r) =>
        Array.IndexOf(side == FieldSide.Left ? _factory.AwayGoalRegionIndexes : _factory.HomeGoalRegionIndexes, r.Index)
        >= 0;

    public int GetRegionArea(Region start, Region end, Span<Region> list) =>
        Box(
            Math.Min(start.X, end.X),
            Math.Max(start.X, end.X),
            Math.Min(start.Y, end.Y),
            Math.Max(start.Y, end.Y),
            list
        );

    /// <summary>The square around a cell, the cell included.</summary>
    public int GetNeighbouringRegions(Region r, Span<Region> list, int distance = 1) =>
        Box(r.X - distance, r.X + distance, r.Y - distance, r.Y + distance, list);

    int Box(int left, int right, int top, int bottom, Span<Region> list)
    {
        int n = 0;
        for (int x = Math.Max(left, 0); x <= Math.Min(right, _columns - 1); x++)
        {
            for (int y = Math.Max(top, 0); y <= Math.Min(bottom, _rows - 1) && n < list.Length; y++)
            {
                list[n++] = new(this, x, y, x + y * _columns);
            }
        }
        return n;
    }

    public int GetNeighbouringRegionsRing(Region r, Span<Region> list, int distance)
    {
        int n = 0;
        for (int x = Math.Max(r.X - distance, 0); x <= Math.Min(r.X + distance, _columns - 1); x++)
        {
            int step = Math.Abs(x - r.X) == distance ? 1 : 2 * distance;
            for (int y = r.Y - distance; y <= r.Y + distance && n < list.Length; y += step)
            {
                if ((uint)y < (uint)_rows)
                {
                    list[n++] = new(this, x, y, x + y * _columns);
                }
            }
        }
        return n;
    }

    /// <summary>The quarter of the surroundings that lies in front of a cell, nearest rings first.</summary>
    public int GetRegionsInDirection(Region r, Heading heading, Span<Region> list, int columns, int rows)
    {
        int n = 0;
        int distance = Math.Min(Math.Max(columns, rows), WidestView);
        foreach (var (dx, dy) in Views[(int)heading].AsSpan(0, distance * distance + 2 * distance))
        {
            if (Math.Abs(dx) > columns || Math.Abs(dy) > rows)
            {
                continue;
            }
            int x = r.X + dx;
            int y = r.Y + dy;
            if (!PosIsValid(x, y))
            {
                continue;
            }
            if (n == list.Length)
            {
                break;
            }
            list[n++] = new(this, x, y, x + y * _columns);
        }
        return n;
    }

    static (sbyte, sbyte)[] MakeView(Heading heading)
    {
        var seen = new List<(sbyte, sbyte)>();
        void Add(int x, int y, Heading a, Heading b)
        {
            if ((heading == a || heading == b) && !seen.Contains(((sbyte)x, (sbyte)y)))
            {
                seen.Add(((sbyte)x, (sbyte)y));
            }
        }
        for (int d = 1; d <= WidestView; d++)
        {
            for (int i = 0; i <= d; i++)
            {
                Add(i, -d, Heading.TopRight, Heading.Top);
                Add(d, -i, Heading.Right, Heading.TopRight);
                Add(d, i, Heading.BottomRight, Heading.Right);
                Add(i, d, Heading.Bottom, Heading.BottomRight);
                Add(-i, d, Heading.BottomLeft, Heading.Bottom);
                Add(-d, i, Heading.BottomLeft, Heading.Left);
                Add(-d, -i, Heading.Left, Heading.TopLeft);
                Add(-i, -d, Heading.TopLeft, Heading.Top);
            }
        }
        return [.. seen];
    }

    /// <summary>The cells on the straight line between two cells, without the first.</summary>
    public int Trajectory(Region from, Region to, Span<Region> list)
    {
        int nx = Math.Abs(to.X - from.X);
        int ny = Math.Abs(to.Y - from.Y);
        int x = from.X;
        int y = from.Y;
        int n = 0;
        int sx = Math.Sign(to.X - x);
        int sy = Math.Sign(to.Y - y);
        for (int ix = 0, iy = 0; (ix < nx || iy < ny) && n < list.Length; )
        {
            int across = (2 * ix + 1) * ny;
            int along = (2 * iy + 1) * nx;
            if (across <= along)
            {
                x += sx;
                ix++;
            }
            if (across >= along)
            {
                y += sy;
                iy++;
            }
            list[n++] = new(this, x, y, x + y * _columns);
        }
        return n;
    }

    /// <summary>
    /// The heaviest cells the player may choose, best first: his movement range and, for an attacker on the ball, team-mates and their views.
    /// Equal ones are ordered by the distance to the reference cell, then by how far they lie towards the goal the team moves to.
    /// </summary>
    public bool GetBestRegions(Region reference, bool hasBall, bool isAttacking, FieldSide side, Span<Region> best)
    {
        RegionFlags wanted =
            RegionFlags.MOVERANGE_FLAG
            | (isAttacking && hasBall ? RegionFlags.TEAMON_FLAG | RegionFlags.TEAMFOV_FLAG : 0);
        bool towardsSmaller = isAttacking == (side == FieldSide.Right);
        Span<long> keys = stackalloc long[best.Length];
        keys.Fill(long.MinValue);
        best.Clear();
        int last = best.Length - 1;
        for (int y = 0, i = 0; y < _rows; y++)
        {
            for (int x = 0; x < _columns; x++, i++)
            {
                if (_weights[i] == 0 || (_flags[i] & wanted) == 0)
                {
                    continue;
                }
                int near = 0xFFFF - Math.Abs(x - reference.X) - Math.Abs(y - reference.Y);
                int ahead = towardsSmaller ? 0xFFFF - x : x;
                long key = (long)_weights[i] << 32 | (long)near << 16 | (long)ahead;
                if (key <= keys[last])
                {
                    continue;
                }
                int place = last;
                for (; place > 0 && key > keys[place - 1]; place--)
                {
                    keys[place] = keys[place - 1];
                    best[place] = best[place - 1];
                }
                keys[place] = key;
                best[place] = new(this, x, y, i);
            }
        }
        return best[0].IsValid;
    }

    public static int Manhattan(Region a, Region b) => Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y);

    /// <summary>The heading nearest to a yaw in degrees: 0 looks to larger z, 90 to larger x.</summary>
    public static Heading AngleToHeading(float angle) =>
        angle switch
        {
            > 22.5f and <= 67.5f => Heading.BottomRight,
            > 67.5f and <= 112.5f => Heading.Right,
            > 112.5f and <= 157.5f => Heading.TopRight,
            > 157.5f and <= 202.5f => Heading.Top,
            > 202.5f and <= 247.5f => Heading.TopLeft,
            > 247.5f and <= 292.5f => Heading.Left,
            > 292.5f and <= 337.5f => Heading.BottomLeft,
            _ => Heading.Bottom,
        };

    /// <summary>The yaw, 0 to 360, that looks from one point to another.</summary>
    public static float AngleBetweenPositions(Vector3 from, Vector3 to)
    {
        float angle = MathF.Atan2(to.X - from.X, to.Z - from.Z) * (180 / MathF.PI);
        return angle < 0 ? angle + 360 : angle;
    }
}
