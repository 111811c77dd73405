using static Strikora.Control.RegionFlags;
using static Strikora.Control.RegionWeightType;

namespace Strikora.Control;

// What draws him to the ball and to opponents, and what keeps him away.
partial class AIController
{
    /// <summary>Two who run to neighbouring cells would run shoulder to shoulder.</summary>
    void AvoidMate(IPlayerView mate, Region t)
    {
        Avoid([t], None, TeamCurrentRegion, _aiSettings.MateWeight);
        Avoid(
            _regions.GetNeighbouringRegionsRing(t, _neighbouringRegions, 1),
            TEAMNEIGHBOUR_FLAG,
            TeamNeighbouringRegion,
            _aiSettings.BesideMateWeight
        );
        if (mate is { IsPlayerControlled: false, HasBall: false, NextRegion.IsValid: true })
        {
            Avoid(
                _regions.GetNeighbouringRegions(mate.NextRegion, _neighbouringRegions, 2),
                None,
                TeamNeighbouringRegion,
                _aiSettings.ApartWeight
            );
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
                AvoidOpponent(p);
            }
            else if (o.HasBall)
            {
                AttackHolder(o, p);
            }
            else
            {
                // The line from him to the ball, on the side of the own goal.
                Seek(
                    _regions.Trajectory(TowardsOwnGoal(p), TowardsOwnGoal(_now.Ball), _neighbouringRegions),
                    ENEMYTOBALL_FLAG,
                    EnemyToBallTrajectory,
                    _aiSettings.MarkWeight
                );
            }
        }
    }

    /// <summary>The next cell on the way back.</summary>
    Region TowardsOwnGoal(Region r) => _regions[_now.Depth(Math.Max(_now.Depth(r.X) - 1, 0)), r.Y];

    /// <summary>He goes there even if it lies outside his area.</summary>
    void Fetch(Region r)
    {
        _regions.SetFlag(r.Index, MOVERANGE_FLAG);
        _regions.SetRegionWeight(MovementBoundaryRegion, r, _aiSettings.FetchWeight);
    }

    void AvoidOpponent(Region p)
    {
        Avoid([p], None, EnemyCurrentRegion, 3 * _aiSettings.NearOpponentWeight);
        for (int ring = 1; ring <= 2; ring++)
        {
            Avoid(
                _regions.GetNeighbouringRegionsRing(p, _neighbouringRegions, ring),
                ENEMYNEIGHBOUR_FLAG,
                EnemyNeighbouringRegion,
                (3 - ring) * _aiSettings.NearOpponentWeight
            );
        }
    }

    /// <summary>Near the opponent on the ball go for him and the way he wants to go; from afar step between him and the goal.</summary>
    void AttackHolder(IPlayerView o, Region p)
    {
        _regions.SetFlag(p.Index, ENEMYWITHBALL_FLAG);
        IPlayerView keeper = ParentPlayer.Team.Players[0];
        bool close = Math.Abs(p.X - _now.Me.X) < 3 || _regions.CheckFlag(p.Index, MOVESUBRANGE_FLAG);
        if (close && !IsFree(p))
        {
            return;
        }
        if (IsFree(p))
        {
            _regions.SetRegionWeight(
                EnemyCurrentRegion,
                p,
                close ? _aiSettings.CarrierWeight : _aiSettings.FarCarrierWeight
            );
        }
        if (close)
        {
            Seek(
                _regions.GetRegionsInDirection(p, Towards(o, keeper), _neighbouringRegions, 1, 1),
                ENEMYFOV_FLAG,
                EnemyFovRegion,
                _aiSettings.CarriersWayWeight
            );
        }
        else
        {
            Seek(
                _regions.Trajectory(p, _regions.NearestRegion(keeper.Position), _neighbouringRegions),
                ENEMYTOGOALIE_FLAG,
                EnemyToGoalieTrajectory,
                _aiSettings.GoalLineWeight
            );
        }
    }

    void WeightFreeBall()
    {
        IBallView ball = _game.Ball;
        bool isInFlight = ball.IsMovingAI && !ball.CanBeFocused;
        if (!isInFlight && TeamTactics.GetClosestPlayer(ParentPlayer.Team, ball.Position) == ParentPlayer)
        {
            // Everybody would watch a ball that rolls where nobody's area reaches, and it would lie there for ever.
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
        foreach (Region e in _regions.Trajectory(_now.Ball, target, _neighbouringRegions))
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

    /// <summary>The nearer to the ball, the worse a place for whoever leaves it to others.</summary>
    void GiveRoom()
    {
        int rings = (int)MathF.Ceiling(_aiSettings.Room / _regions.Factory.RegionHeight);
        foreach (
            Region e in _regions.GetNeighbouringRegions(_regions.NearestRegion(_now.Play), _neighbouringRegions, rings)
        )
        {
            if (CanReach(e))
            {
                float near = Maths.InverseLerp(_aiSettings.Room, 0, FromPlay(e));
                _regions.SetRegionWeight(BallBoundaryRegion, e, -(int)(_aiSettings.RoomWeight * near));
            }
        }
    }
}
