using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// How a player with the ball rates passes and shots.
partial class AIController
{
    void FlagVisibleCells()
    {
        FlagCellsInDirection(Regions.AngleToHeading(Regions.AngleBetweenPositions(default, ParentPlayer.Forward)));
        if (_situation.HasBall && _situation.ColumnsToGoal <= NearGoalColumns)
        {
            // Near the goal, the player also looks towards the goalkeeper, to find team-mates in front of the goal.
            FlagCellsInDirection(HeadingBetween(ParentPlayer, OpposingKeeper));
        }
    }

    void FlagCellsInDirection(Heading heading)
    {
        foreach (Region e in _regions.GetRegionsInDirection(_situation.PlayerRegion, heading, columns: 10, rows: 10))
        {
            _regions.SetFlag(e.Index, MY_FOV);
        }
    }

    IPlayerView OpposingKeeper => ParentPlayer.Team.OtherTeam.Players[0];

    static Heading HeadingBetween(IPlayerView from, IPlayerView to) =>
        Regions.AngleToHeading(AngleBetweenPlayers(from, to));

    static float AngleBetweenPlayers(IPlayerView a, IPlayerView b) =>
        Regions.AngleBetweenPositions(a.Position, b.Position);

    /// <summary>
    /// Returns the distance in grid columns within which the player looks for a run or a shot. It is random while opponents
    /// are near.
    /// </summary>
    int MaxColumnsAhead() =>
        TeamTactics.IsUnderPressure(ParentPlayer)
            ? GameRandom.Range(_aiSettings.MaxRunColumns, _aiSettings.MaxShotColumns + 1)
            : _aiSettings.FreeShotColumns;

    /// <summary>
    /// Whether a grid cell is a possible target: for a run if it is near, for a shot if it is in the goal. The player's own
    /// cell is excluded, because he would only stand still.
    /// </summary>
    bool IsRunOrShotTarget(Region r, int columnsAway) =>
        columnsAway <= _aiSettings.MaxRunColumns
            ? r != _situation.PlayerRegion
            : _regions.IsAwayGoal(_situation.Side, r);

    /// <summary>Adds weight for a pass to a team-mate and, if he is in view, for passes into his path to the goal.</summary>
    void AddReceiverWeights(IPlayerView mate, Region mateRegion)
    {
        bool isDangerous =
            _situation.ColumnsFromOwnGoal < NearGoalColumns && _situation.ToDepth(mateRegion.X) < NearGoalColumns;
        int danger = isDangerous ? _aiSettings.PassNearOwnGoalCost : 0;
        _regions.SetRegionWeight(TeamCurrentRegion, mateRegion, _aiSettings.PassToFeetWeight - danger);
        ReduceWeightIfIntercepted(mate, mateRegion, mate.Position.Flat());
        if (!_regions.CheckFlag(mateRegion.Index, MY_FOV))
        {
            return;
        }

        var area = Regions.GetMovementBoundaries(mate.MoveAreaStart, mate.MoveAreaEnd);
        int away = Regions.Manhattan(_situation.PlayerRegion, mateRegion);
        Heading toGoal = HeadingBetween(mate, OpposingKeeper);
        foreach (Region e in _regions.GetRegionsInDirection(mateRegion, toGoal, columns: 5, rows: 1))
        {
            if (
                e == _situation.PlayerRegion
                || e.X < area.MinX
                || e.X > area.MaxX
                || e.Y < area.MinY
                || e.Y > area.MaxY
            )
            {
                continue;
            }
            int lead = Math.Abs(mateRegion.X - e.X);
            bool fits =
                away <= 3 ? lead <= 2
                : away <= 7 ? lead == 3
                : lead >= 4;
            int weight = _aiSettings.PassAheadWeight + (fits ? _aiSettings.WellPlacedPassAheadWeight : 0);
            _regions.SetFlag(e.Index, TEAMFOV_FLAG);
            _regions.SetRegionWeight(TeamFovRegion, e, weight - danger);
            ReduceWeightIfIntercepted(mate, e, _regions.RegionToWorldPos(e));
        }
    }

    void ReduceWeightIfIntercepted(IPlayerView mate, Region targetRegion, Vector3 target)
    {
        if (WouldBeIntercepted(mate, target, isThroughPass: _situation.IsInLastThird(targetRegion)))
        {
            int weight = _situation.IsInLastThird(_situation.PlayerRegion)
                ? _aiSettings.InterceptionCostNearGoal
                : _aiSettings.InterceptionCost;
            _regions.SetRegionWeight(EnemyOnTrajectory, targetRegion, -weight);
        }
    }

    /// <summary>
    /// Whether an opponent blocks the path of a pass, or reaches its target about as soon as the receiver.
    /// </summary>
    bool WouldBeIntercepted(IPlayerView mate, Vector3 target, bool isThroughPass)
    {
        const float straight = .7f;
        Vector3 from = ParentPlayer.Position.Flat();
        Vector3 way = (target - from).Normalised();
        bool isOnHisWay = mate.IsMoving && mate.Faces(target) > straight;
        float run = Vector3.Distance(mate.Position.Flat(), target);
        float first = run + _aiSettings.MarkingDistance - (isOnHisWay ? _aiSettings.RunningReceiverHeadStart : 0);
        float watched = isThroughPass ? _aiSettings.ThroughPassBlockingDistance : Vector3.Distance(from, target);
        float stepsIn = isThroughPass ? 0 : _aiSettings.BlockingDistanceGrowthPerUnit;
        foreach (var o in ParentPlayer.Team.OtherTeam.Players)
        {
            Vector3 at = o.Position.Flat();
            float along = Vector3.Dot(at - from, way);
            bool isInTheWay =
                along > 0
                && along < watched
                && Vector3.Distance(at, from + way * along) < _aiSettings.PassBlockingDistance + stepsIn * along;
            if (isInTheWay || Vector3.Distance(at, target) < first)
            {
                return true;
            }
        }
        return false;
    }

    void AddGoalWeights()
    {
        int mouth = _aiSettings.GoalWeight - _aiSettings.GoalDistanceCost * _situation.ColumnsToGoal;
        foreach (int index in _regions.Factory.AttackedGoalCells(_situation.Side))
        {
            Region g = _regions.IndexToRegion(index, FieldSide.Left);
            Region before = NextCellTowardsOwnGoal(g);
            AddGoalCellWeight(g, mouth);
            AddGoalCellWeight(before, _aiSettings.InFrontOfGoalWeight);
            AddGoalCellWeight(NextCellTowardsOwnGoal(before), 2 * _aiSettings.InFrontOfGoalWeight);
        }
        Region k = _regions.WorldPosToRegion(OpposingKeeper.Position);
        if (!k.IsValid)
        {
            return;
        }
        AvoidCells([k], ENEMYGOALKEEPER_FLAG, EnemyGoalkeeperRegion, _aiSettings.ShotAtKeeperCost);
        foreach (Region e in _regions.GetNeighbouringRegionsRing(k, 1))
        {
            if (IsAvailable(e))
            {
                _regions.SetFlag(e.Index, ENEMYGOALKEEPER_FLAG);
                _regions.SetRegionWeight(EnemyGoalkeeperRegion, e, -_aiSettings.ShotBesideKeeperCost);
            }
        }
    }

    void AddGoalCellWeight(Region r, int weight)
    {
        _regions.SetFlag(r.Index, GOAL_FLAG);
        _regions.SetRegionWeight(GoalRegion, r, weight);
    }
}
