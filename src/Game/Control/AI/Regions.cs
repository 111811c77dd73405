namespace Strikora.Control;

/// <summary>One player's own copy of the grid over the pitch, with a weight and flags for each cell.</summary>
public sealed partial class Regions : Component
{
    static readonly int WeightTypeCount = Enum.GetValues<RegionWeightType>().Length;

    RegionFactory _factory = null!;
    int _columns;
    int _rows;
    int[] _weights = [];
    int[] _startWeights = [];
    int[] _startWeightTimers = [];
    RegionFlags[] _flags = [];
    int[]? _weightTypeInfo;

    /// <summary>The cells that the last query found.</summary>
    Region[] _neighbouringRegions = [];
    int _activeStartWeightCount;

    public void Setup(RegionFactory factory)
    {
        _factory = factory;
        _columns = factory.NumRegionsX;
        _rows = factory.NumRegionsY;
        _weights = new int[factory.Count];
        _startWeights = new int[factory.Count];
        _startWeightTimers = new int[factory.Count];
        _flags = new RegionFlags[factory.Count];
        _neighbouringRegions = new Region[factory.Count];
        _weightTypeInfo = factory.LogWeightTypeInfo ? new int[factory.Count * WeightTypeCount] : null;
        _activeStartWeightCount = 0;
    }

    public RegionFactory Factory => _factory;
    public Region this[int x, int y] => PosIsValid(x, y) ? CellAt(x, y) : Region.InvalidRegion;

    Region CellAt(int x, int y) => new(this, x, y, x + y * _columns);

    public bool PosIsValid(int x, int y) => (uint)x < (uint)_columns && (uint)y < (uint)_rows;

    public int Weight(int index) => _weights[index];

    public RegionFlags FlagsFor(int index) => _flags[index];

    public bool CheckFlag(int index, RegionFlags flag) => (_flags[index] & flag) == flag;

    public void SetFlag(int index, RegionFlags flag) => _flags[index] |= flag;

    /// <summary>
    /// Returns the weight that one source gave a cell in the current rating; always 0 unless
    /// <see cref="RegionFactory.LogWeightTypeInfo"/> is on.
    /// </summary>
    public int WeightTypeInfo(int index, RegionWeightType type) =>
        _weightTypeInfo?[index * WeightTypeCount + (int)type] ?? 0;

    /// <summary>
    /// Starts a new rating: clears all flags, and resets the weights to 0 or to the start weights from
    /// <see cref="AddOffset"/>.
    /// </summary>
    public void ClearAll()
    {
        Array.Clear(_weights);
        Array.Clear(_flags);
        if (_weightTypeInfo != null)
        {
            Array.Clear(_weightTypeInfo);
        }
        for (int i = 0; i < _weights.Length && _activeStartWeightCount > 0; i++)
        {
            ApplyOffset(i);
        }
    }

    void ApplyOffset(int index)
    {
        if (_startWeightTimers[index] == 0)
        {
            return;
        }
        _weights[index] = _startWeights[index];
        _startWeightTimers[index]--;
        if (_startWeightTimers[index] == 0)
        {
            _activeStartWeightCount--;
        }
    }

    internal void AddOffset(int index, int offset, int timer)
    {
        if (_startWeightTimers[index] == 0)
        {
            _activeStartWeightCount++;
        }
        if (timer == 0)
        {
            _activeStartWeightCount--;
        }
        _startWeights[index] = offset;
        _startWeightTimers[index] = timer;
    }

    /// <summary>Adds to the weight that the cell has in the current rating.</summary>
    public void SetRegionWeight(RegionWeightType type, Region r, int weight)
    {
        if (!r.IsValid)
        {
            return;
        }
        _weights[r.Index] += weight;
        _weightTypeInfo?[r.Index * WeightTypeCount + (int)type] += weight;
    }

    public Region WorldPosToRegion(Vector3 position)
    {
        var (x, y) = _factory.CellAt(position);
        return x < 0 ? Region.InvalidRegion : CellAt(x, y);
    }

    /// <summary>The cell under a world position or, outside the pitch, the one nearest to it.</summary>
    public Region NearestRegion(Vector3 position)
    {
        Vector3 n = _factory.RawWorldPosToNormalized(position);
        return this[
            (int)Math.Clamp(n.X / _factory.RegionWidth, 0, _columns - 1),
            (int)Math.Clamp(n.Z / _factory.RegionHeight, 0, _rows - 1)
        ];
    }

    public Vector3 RegionToWorldPos(Region r) => _factory.RegionToWorldPos(r.X, r.Y);

    /// <summary>
    /// Converts a stored index into a cell. Indexes are stored for the left half; for the right half they are mirrored
    /// through the centre of the pitch.
    /// </summary>
    public Region IndexToRegion(int index, FieldSide side)
    {
        if (!_factory.IndexIsValid(index))
        {
            return Region.InvalidRegion;
        }
        if (side != FieldSide.Left)
        {
            index = _weights.Length - 1 - index;
        }
        return new(this, index % _columns, index / _columns, index);
    }

    /// <summary>Whether the cell is in the mouth of the goal that a team defending this half attacks.</summary>
    public bool IsAwayGoal(FieldSide side, Region r) => Array.IndexOf(_factory.AttackedGoalCells(side), r.Index) >= 0;

    /// <summary>
    /// Finds the heaviest cells to which the player can run, best first. If he attacks with the ball, he can also choose
    /// cells at or ahead of team-mates, to pass there.
    /// </summary>
    public bool GetBestRegions(Region reference, bool hasBall, bool isAttacking, FieldSide side, Span<Region> best)
    {
        RegionFlags wanted =
            RegionFlags.MOVERANGE_FLAG
            | (isAttacking && hasBall ? RegionFlags.TEAMON_FLAG | RegionFlags.TEAMFOV_FLAG : 0);
        var queue = new RegionPriorityQueue(best, keys: stackalloc long[best.Length]);
        queue.SetParams(reference, isAttacking, side);
        for (int y = 0, i = 0; y < _rows; y++)
        {
            for (int x = 0; x < _columns; x++, i++)
            {
                if (_weights[i] != 0 && (_flags[i] & wanted) != 0)
                {
                    queue.Enqueue(new(this, x, y, i), _weights[i]);
                }
            }
        }
        return best[0].IsValid;
    }
}
