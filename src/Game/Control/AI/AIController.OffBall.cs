using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// How a player without the ball rates the grid cells near the ball, team-mates and opponents.
partial class AIController
{
    void AvoidTeamMate(IPlayerView mate, Region mateRegion)
    {
        AvoidCellsAround(
            mateRegion,
            1,
            TEAMNEIGHBOUR_FLAG,
            TeamCurrentRegion,
            TeamNeighbouringRegion,
            _aiSettings.NearTeamMateCost
        );
        if (mate is { IsPlayerControlled: false, HasBall: false, NextRegion.IsValid: true })
        {
            var around = _regions.GetNeighbouringRegions(mate.NextRegion, distance: 2);
            AvoidCells(around, None, TeamNeighbouringRegion, _aiSettings.NearTeamMateTargetCost);
        }
    }

    /// <summary>Reduces the weight of the grid cells around a footballer: the nearer the cell, the more.</summary>
    void AvoidCellsAround(
        Region centre,
        int rings,
        RegionFlags flag,
        RegionWeightType centreType,
        RegionWeightType ringType,
        int weight
    )
    {
        AvoidCells([centre], None, centreType, weight);
        for (int ring = 1; ring <= rings; ring++)
        {
            AvoidCells(_regions.GetNeighbouringRegionsRing(centre, ring), flag, ringType, weight * (3 - ring) / 3);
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
                AttractToCell(p);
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
                    _aiSettings.NearOpponentCost
                );
            }
            else if (o.HasBall)
            {
                AddCarrierWeights(o, p);
            }
            else
            {
                // To mark an opponent, the player stands between that opponent and the ball, one grid column nearer to the
                // player's own goal.
                AttractToCells(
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

    /// <summary>Attracts the player to a grid cell, even outside the area in which he usually stays.</summary>
    void AttractToCell(Region r)
    {
        _regions.SetFlag(r.Index, MOVERANGE_FLAG);
        _regions.SetRegionWeight(MovementBoundaryRegion, r, _aiSettings.NearestToBallWeight);
    }

    /// <summary>
    /// Attracts the player to an opponent with the ball, and to the grid cells on that opponent's path to the goal.
    /// </summary>
    void AddCarrierWeights(IPlayerView carrier, Region carrierRegion)
    {
        IPlayerView keeper = ParentPlayer.Team.Players[0];
        bool close =
            Math.Abs(carrierRegion.X - _situation.PlayerRegion.X) < 3
            || _regions.CheckFlag(carrierRegion.Index, MOVESUBRANGE_FLAG);
        int weight = close ? _aiSettings.CarrierWeight : _aiSettings.DistantCarrierWeight;
        AttractToCells([carrierRegion], ENEMYWITHBALL_FLAG, EnemyCurrentRegion, weight);
        if (!close)
        {
            AttractToCells(
                _regions.Trajectory(carrierRegion, _regions.NearestRegion(keeper.Position)),
                ENEMYTOGOALIE_FLAG,
                EnemyToGoalieTrajectory,
                _aiSettings.CarrierToGoalWeight
            );
        }
        else if (IsAvailable(carrierRegion))
        {
            AttractToCells(
                _regions.GetRegionsInDirection(carrierRegion, HeadingBetween(carrier, keeper), columns: 1, rows: 1),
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
            AttractToCell(_situation.BallRegion);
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

    /// <summary>
    /// Reduces the weight of the grid cells near the ball, because the player leaves the ball to team-mates.
    /// </summary>
    void AvoidBall()
    {
        int rings = (int)MathF.Ceiling(_aiSettings.KeepAwayFromBallDistance / _regions.Factory.RegionHeight);
        foreach (
            Region e in _regions.GetNeighbouringRegions(_regions.NearestRegion(_situation.ExpectedBallPosition), rings)
        )
        {
            if (CanReach(e))
            {
                float near = Maths.InverseLerp(_aiSettings.KeepAwayFromBallDistance, 0, DistanceToExpectedBall(e));
                _regions.SetRegionWeight(BallBoundaryRegion, e, -(int)(_aiSettings.KeepAwayFromBallCost * near));
            }
        }
    }
}
