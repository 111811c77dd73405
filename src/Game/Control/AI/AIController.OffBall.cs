using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// How a player without the ball rates the cells near the ball, team-mates and opponents.
partial class AIController
{
    void AvoidTeamMate(IPlayerView mate, Region t)
    {
        AvoidCellsAround(t, 1, TEAMNEIGHBOUR_FLAG, TeamCurrentRegion, TeamNeighbouringRegion, _aiSettings.TeamMateCost);
        if (mate is { IsPlayerControlled: false, HasBall: false, NextRegion.IsValid: true })
        {
            var around = _regions.GetNeighbouringRegions(mate.NextRegion, distance: 2);
            AvoidCells(around, None, TeamNeighbouringRegion, _aiSettings.TeamMateTargetCost);
        }
    }

    /// <summary>Reduces the weight of the cells around a player. The nearer they are, the more they lose.</summary>
    void AvoidCellsAround(
        Region p,
        int rings,
        RegionFlags flag,
        RegionWeightType on,
        RegionWeightType beside,
        int weight
    )
    {
        AvoidCells([p], None, on, weight);
        for (int ring = 1; ring <= rings; ring++)
        {
            AvoidCells(_regions.GetNeighbouringRegionsRing(p, ring), flag, beside, weight * (3 - ring) / 3);
        }
    }

    void AddOpponentWeights()
    {
        bool pressing = _situation.IsAttacking && _situation.TeamHasBall;
        foreach (IPlayerView o in ParentPlayer.Team.OtherTeam.Players)
        {
            Region p = _regions.WorldPosToRegion(o.Position);
            if (!p.IsValid || (o.IsGoalkeeper && (!o.HasBall || o.BallInHands)))
            {
                continue;
            }
            if (o.HasBall && ChasesCarrier && !CanReach(p))
            {
                DrawToCell(p);
            }
            if (!_situation.HasBall && !CanReach(p))
            {
                continue;
            }
            _regions.SetFlag(p.Index, ENEMYON_FLAG);
            if (pressing)
            {
                AvoidCellsAround(
                    p,
                    2,
                    ENEMYNEIGHBOUR_FLAG,
                    EnemyCurrentRegion,
                    EnemyNeighbouringRegion,
                    _aiSettings.OpponentCost
                );
            }
            else if (o.HasBall)
            {
                AddCarrierWeights(o, p);
            }
            else
            {
                // The cells between the opponent and the ball, one column nearer to the player's own goal.
                DrawToCells(
                    _regions.Trajectory(NextCellTowardsOwnGoal(p), NextCellTowardsOwnGoal(_situation.BallRegion)),
                    ENEMYTOBALL_FLAG,
                    EnemyToBallTrajectory,
                    _aiSettings.MarkingWeight
                );
            }
        }
    }

    /// <summary>Returns the neighbouring cell one column nearer to the player's own goal.</summary>
    Region NextCellTowardsOwnGoal(Region r) =>
        _regions[_situation.ToDepth(Math.Max(_situation.ToDepth(r.X) - 1, 0)), r.Y];

    /// <summary>Draws the player to a cell even if it lies outside his area.</summary>
    void DrawToCell(Region r)
    {
        _regions.SetFlag(r.Index, MOVERANGE_FLAG);
        _regions.SetRegionWeight(MovementBoundaryRegion, r, _aiSettings.NearestToBallWeight);
    }

    /// <summary>
    /// Draws the player to an opponent with the ball. If the opponent is near, the cells in front of him count, too; if
    /// he is far away, those between him and the goal.
    /// </summary>
    void AddCarrierWeights(IPlayerView o, Region p)
    {
        IPlayerView keeper = ParentPlayer.Team.Players[0];
        bool close = Math.Abs(p.X - _situation.PlayerRegion.X) < 3 || _regions.CheckFlag(p.Index, MOVESUBRANGE_FLAG);
        int weight = close ? _aiSettings.CarrierWeight : _aiSettings.DistantCarrierWeight;
        DrawToCells([p], ENEMYWITHBALL_FLAG, EnemyCurrentRegion, weight);
        if (!close)
        {
            DrawToCells(
                _regions.Trajectory(p, _regions.NearestRegion(keeper.Position)),
                ENEMYTOGOALIE_FLAG,
                EnemyToGoalieTrajectory,
                _aiSettings.CarrierToGoalWeight
            );
        }
        else if (IsAvailable(p))
        {
            DrawToCells(
                _regions.GetRegionsInDirection(p, HeadingBetween(o, keeper), columns: 1, rows: 1),
                ENEMYFOV_FLAG,
                EnemyFovRegion,
                _aiSettings.CarrierPathWeight
            );
        }
    }

    void AddFreeBallWeights()
    {
        IBallView ball = _game.Ball;
        bool isInFlight = ball.IsMovingAI && !ball.CanBeFocused;
        if (!isInFlight && TeamTactics.GetClosestPlayer(ParentPlayer.Team, ball.Position) == ParentPlayer)
        {
            // Without this, nobody would fetch a ball that lies outside every player's area.
            DrawToCell(_situation.BallRegion);
        }
        int weight = ParentPlayer.IsPasee ? _aiSettings.IntendedReceiverWeight : 0;
        if (_situation.IsAttacking == ball.IsPassed)
        {
            weight += _situation.IsAttacking ? _aiSettings.PassedBallWeight : _aiSettings.LostBallWeight;
        }
        Region target = _regions.NearestRegion(ball.Target);
        if (!isInFlight || target == _situation.BallRegion)
        {
            _regions.SetFlag(_situation.BallRegion.Index, BALL_CURRENT);
            if (IsAvailable(_situation.BallRegion))
            {
                _regions.SetRegionWeight(
                    ball.IsMovingAI ? MovingBallRegion : StationaryBallRegion,
                    _situation.BallRegion,
                    weight + (ball.IsMovingAI ? _aiSettings.MovingBallWeight : _aiSettings.BallWeight)
                );
            }
            return;
        }
        foreach (Region e in _regions.Trajectory(_situation.BallRegion, target))
        {
            bool isLast = e == target;
            _regions.SetFlag(e.Index, isLast ? BALL_TARGET : BALL_TRAJECTORY);
            if (IsAvailable(e))
            {
                _regions.SetRegionWeight(
                    MovingBallTrajectory,
                    e,
                    weight + (isLast ? _aiSettings.BallWeight : _aiSettings.MovingBallWeight)
                );
            }
        }
    }

    /// <summary>Reduces the weight of the cells near the ball for a player who leaves it to team-mates.</summary>
    void AvoidBall()
    {
        int rings = (int)MathF.Ceiling(_aiSettings.BallClearance / _regions.Factory.RegionHeight);
        foreach (Region e in _regions.GetNeighbouringRegions(_regions.NearestRegion(_situation.PlayPosition), rings))
        {
            if (CanReach(e))
            {
                float near = Maths.InverseLerp(_aiSettings.BallClearance, 0, DistanceToPlay(e));
                _regions.SetRegionWeight(BallBoundaryRegion, e, -(int)(_aiSettings.BallClearanceCost * near));
            }
        }
    }
}
