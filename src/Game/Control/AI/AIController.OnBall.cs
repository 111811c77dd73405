using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// How a player with the ball rates passes and shots.
partial class AIController
{
    void MarkOwnView()
    {
        MarkView(Regions.AngleToHeading(Regions.AngleBetweenPositions(default, ParentPlayer.Forward)));
        if (_now.HasBall && _now.ToGoal <= NearGoal)
        {
            // Near the goal, the player also looks towards the goalkeeper, to find team-mates in front of the goal.
            MarkView(Towards(ParentPlayer, OpposingKeeper));
        }
    }

    void MarkView(Heading heading)
    {
        foreach (Region e in _regions.GetRegionsInDirection(_now.Me, heading, columns: 10, rows: 10))
        {
            _regions.SetFlag(e.Index, MY_FOV);
        }
    }

    IPlayerView OpposingKeeper => ParentPlayer.Team.OtherTeam.Players[0];

    static Heading Towards(IPlayerView from, IPlayerView to) => Regions.AngleToHeading(AngleBetweenPlayers(from, to));

    static float AngleBetweenPlayers(IPlayerView a, IPlayerView b) =>
        Regions.AngleBetweenPositions(a.Position, b.Position);

    /// <summary>
    /// Returns the distance in columns up to which the player considers other cells. It is fixed while no opponent is
    /// near, and random under pressure.
    /// </summary>
    int Sight() =>
        TeamTactics.IsTroubled(ParentPlayer)
            ? Chance.Range(_aiSettings.LongestRun, _aiSettings.ShotColumns + 1)
            : _aiSettings.SureShot;

    /// <summary>
    /// Whether a cell at a distance in columns is a run or a shot. Beyond the longest run only the goal counts. The
    /// player's own cell never does, because he would stand there until somebody else moved.
    /// </summary>
    bool IsRunOrShot(Region r, int away) =>
        away <= _aiSettings.LongestRun ? r != _now.Me : _regions.IsAwayGoal(_now.Side, r);

    /// <summary>
    /// Adds weight for a pass to a team-mate and, if he is in view, for passes into his path to the goal.
    /// </summary>
    void WeightReceiver(IPlayerView mate, Region t)
    {
        bool isDangerous = _now.FromOwnGoal < NearGoal && _now.Depth(t.X) < NearGoal;
        int danger = isDangerous ? _aiSettings.DangerWeight : 0;
        _regions.SetRegionWeight(TeamCurrentRegion, t, _aiSettings.ReceiverWeight - danger);
        AvoidCutOut(mate, t, mate.Position.Flat());
        if (!_regions.CheckFlag(t.Index, MY_FOV))
        {
            return;
        }

        var area = Regions.GetMovementBoundaries(mate.MoveAreaStart, mate.MoveAreaEnd);
        int away = Regions.Manhattan(_now.Me, t);
        Heading toGoal = Towards(mate, OpposingKeeper);
        foreach (Region e in _regions.GetRegionsInDirection(t, toGoal, columns: 5, rows: 1))
        {
            if (e == _now.Me || e.X < area.MinX || e.X > area.MaxX || e.Y < area.MinY || e.Y > area.MaxY)
            {
                continue;
            }
            int lead = Math.Abs(t.X - e.X);
            bool fits =
                away <= 3 ? lead <= 2
                : away <= 7 ? lead == 3
                : lead >= 4;
            int weight = _aiSettings.LeadWeight + (fits ? _aiSettings.FittingLeadWeight : 0);
            _regions.SetFlag(e.Index, TEAMFOV_FLAG);
            _regions.SetRegionWeight(TeamFovRegion, e, weight - danger);
            AvoidCutOut(mate, e, _regions.RegionToWorldPos(e));
        }
    }

    void AvoidCutOut(IPlayerView mate, Region r, Vector3 there)
    {
        if (IsCutOut(mate, there, isThrough: _now.IsInLastThird(r)))
        {
            int weight = _now.IsInLastThird(_now.Me) ? _aiSettings.CutOutWeightNearGoal : _aiSettings.CutOutWeight;
            _regions.SetRegionWeight(EnemyOnTrajectory, r, -weight);
        }
    }

    /// <summary>
    /// Whether an opponent blocks the path of a pass, or reaches its target about as soon as the receiver.
    /// </summary>
    bool IsCutOut(IPlayerView mate, Vector3 there, bool isThrough)
    {
        const float straight = .7f;
        Vector3 from = ParentPlayer.Position.Flat();
        Vector3 way = (there - from).Unit();
        bool isOnHisWay = mate.IsMoving && mate.Faces(there) > straight;
        float run = Vector3.Distance(mate.Position.Flat(), there);
        float first = run + _aiSettings.Marks - (isOnHisWay ? _aiSettings.RunningStart : 0);
        float watched = isThrough ? _aiSettings.BeforePasser : Vector3.Distance(from, there);
        float stepsIn = isThrough ? 0 : _aiSettings.StepsIn;
        foreach (var o in ParentPlayer.Team.OtherTeam.Players)
        {
            Vector3 at = o.Position.Flat();
            float along = Vector3.Dot(at - from, way);
            bool isInTheWay =
                along > 0
                && along < watched
                && Vector3.Distance(at, from + way * along) < _aiSettings.LegReach + stepsIn * along;
            if (isInTheWay || Vector3.Distance(at, there) < first)
            {
                return true;
            }
        }
        return false;
    }

    void WeightGoal()
    {
        int mouth = _aiSettings.GoalWeight - _aiSettings.GoalDistanceWeight * _now.ToGoal;
        foreach (int index in _regions.Factory.GoalAttackedFrom(_now.Side))
        {
            Region g = _regions.IndexToRegion(index, FieldSide.Left);
            Region before = TowardsOwnGoal(g);
            WeightGoalCell(g, mouth);
            WeightGoalCell(before, _aiSettings.BeforeGoalWeight);
            WeightGoalCell(TowardsOwnGoal(before), 2 * _aiSettings.BeforeGoalWeight);
        }
        Region k = _regions.WorldPosToRegion(OpposingKeeper.Position);
        if (!k.IsValid)
        {
            return;
        }
        Avoid([k], ENEMYGOALKEEPER_FLAG, EnemyGoalkeeperRegion, _aiSettings.KeeperWeight);
        foreach (Region e in _regions.GetNeighbouringRegionsRing(k, 1))
        {
            if (IsFree(e))
            {
                _regions.SetFlag(e.Index, ENEMYGOALKEEPER_FLAG);
                _regions.SetRegionWeight(EnemyGoalkeeperRegion, e, -_aiSettings.BesideKeeperWeight);
            }
        }
    }

    void WeightGoalCell(Region r, int weight)
    {
        _regions.SetFlag(r.Index, GOAL_FLAG);
        _regions.SetRegionWeight(GoalRegion, r, weight);
    }
}
