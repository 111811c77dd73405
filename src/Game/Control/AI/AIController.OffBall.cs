using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// How a player without the ball rates the cells near the ball, team-mates and opponents.
partial class AIController
{
    void AvoidMate(IPlayerView mate, Region t)
    {
        AvoidAround(t, 1, TEAMNEIGHBOUR_FLAG, TeamCurrentRegion, TeamNeighbouringRegion, _aiSettings.MateWeight);
        if (mate is { IsPlayerControlled: false, HasBall: false, NextRegion.IsValid: true })
        {
            var around = _regions.GetNeighbouringRegions(mate.NextRegion, distance: 2);
            Avoid(around, None, TeamNeighbouringRegion, _aiSettings.ApartWeight);
        }
    }

    /// <summary>Reduces the weight of the cells around a player. The nearer they are, the more they lose.</summary>
    void AvoidAround(Region p, int rings, RegionFlags flag, RegionWeightType on, RegionWeightType beside, int weight)
    {
        Avoid([p], None, on, weight);
        for (int ring = 1; ring <= rings; ring++)
        {
            Avoid(_regions.GetNeighbouringRegionsRing(p, ring), flag, beside, weight * (3 - ring) / 3);
        }
    }

    void WeightOpponents()
    {
        bool pressing = _now.Attacks && _now.TeamHasBall;
        foreach (IPlayerView o in ParentPlayer.Team.OtherTeam.Players)
        {
            Region p = _regions.WorldPosToRegion(o.Position);
            if (!p.IsValid || (o.IsGoalkeeper && (!o.HasBall || o.BallInHands)))
            {
                continue;
            }
            if (o.HasBall && Hunts && !CanReach(p))
            {
                Fetch(p);
            }
            if (!_now.HasBall && !CanReach(p))
            {
                continue;
            }
            _regions.SetFlag(p.Index, ENEMYON_FLAG);
            if (pressing)
            {
                AvoidAround(
                    p,
                    2,
                    ENEMYNEIGHBOUR_FLAG,
                    EnemyCurrentRegion,
                    EnemyNeighbouringRegion,
                    _aiSettings.OpponentWeight
                );
            }
            else if (o.HasBall)
            {
                AttackHolder(o, p);
            }
            else
            {
                // The cells between the opponent and the ball, one column nearer to the player's own goal.
                Seek(
                    _regions.Trajectory(TowardsOwnGoal(p), TowardsOwnGoal(_now.Ball)),
                    ENEMYTOBALL_FLAG,
                    EnemyToBallTrajectory,
                    _aiSettings.MarkWeight
                );
            }
        }
    }

    /// <summary>Returns the neighbouring cell one column nearer to the player's own goal.</summary>
    Region TowardsOwnGoal(Region r) => _regions[_now.Depth(Math.Max(_now.Depth(r.X) - 1, 0)), r.Y];

    /// <summary>Draws the player to a cell even if it lies outside his area.</summary>
    void Fetch(Region r)
    {
        _regions.SetFlag(r.Index, MOVERANGE_FLAG);
        _regions.SetRegionWeight(MovementBoundaryRegion, r, _aiSettings.FetchWeight);
    }

    /// <summary>
    /// Draws the player to an opponent with the ball. If the opponent is near, the cells in front of him count, too; if
    /// he is far away, those between him and the goal.
    /// </summary>
    void AttackHolder(IPlayerView o, Region p)
    {
        IPlayerView keeper = ParentPlayer.Team.Players[0];
        bool close = Math.Abs(p.X - _now.Me.X) < 3 || _regions.CheckFlag(p.Index, MOVESUBRANGE_FLAG);
        int weight = close ? _aiSettings.CarrierWeight : _aiSettings.FarCarrierWeight;
        Seek([p], ENEMYWITHBALL_FLAG, EnemyCurrentRegion, weight);
        if (!close)
        {
            Seek(
                _regions.Trajectory(p, _regions.NearestRegion(keeper.Position)),
                ENEMYTOGOALIE_FLAG,
                EnemyToGoalieTrajectory,
                _aiSettings.BlockWeight
            );
        }
        else if (IsFree(p))
        {
            Seek(
                _regions.GetRegionsInDirection(p, Towards(o, keeper), columns: 1, rows: 1),
                ENEMYFOV_FLAG,
                EnemyFovRegion,
                _aiSettings.CarriersWayWeight
            );
        }
    }

    void WeightFreeBall()
    {
        IBallView ball = _game.Ball;
        bool isInFlight = ball.IsMovingAI && !ball.CanBeFocused;
        if (!isInFlight && TeamTactics.GetClosestPlayer(ParentPlayer.Team, ball.Position) == ParentPlayer)
        {
            // Without this, nobody would fetch a ball that lies outside every player's area.
            Fetch(_now.Ball);
        }
        int weight = ParentPlayer.IsPasee ? _aiSettings.PaseeBallWeight : 0;
        if (_now.Attacks == ball.IsPassed)
        {
            weight += _now.Attacks ? _aiSettings.PassedBallWeight : _aiSettings.LostBallWeight;
        }
        Region target = _regions.NearestRegion(ball.Target);
        if (!isInFlight || target == _now.Ball)
        {
            _regions.SetFlag(_now.Ball.Index, BALL_CURRENT);
            if (IsFree(_now.Ball))
            {
                _regions.SetRegionWeight(
                    ball.IsMovingAI ? MovingBallRegion : StationaryBallRegion,
                    _now.Ball,
                    weight + (ball.IsMovingAI ? _aiSettings.MovingBallWeight : _aiSettings.BallWeight)
                );
            }
            return;
        }
        foreach (Region e in _regions.Trajectory(_now.Ball, target))
        {
            bool isLast = e == target;
            _regions.SetFlag(e.Index, isLast ? BALL_TARGET : BALL_TRAJECTORY);
            if (IsFree(e))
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
    void GiveRoom()
    {
        int rings = (int)MathF.Ceiling(_aiSettings.Room / _regions.Factory.RegionHeight);
        foreach (Region e in _regions.GetNeighbouringRegions(_regions.NearestRegion(_now.Play), rings))
        {
            if (CanReach(e))
            {
                float near = Maths.InverseLerp(_aiSettings.Room, 0, FromPlay(e));
                _regions.SetRegionWeight(BallBoundaryRegion, e, -(int)(_aiSettings.RoomWeight * near));
            }
        }
    }
}
