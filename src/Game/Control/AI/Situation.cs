namespace Strikora.Control;

/// <summary>
/// The match as one player finds it when he decides. A depth is a number of columns from his own goal line, so that
/// both halves are played alike.
/// </summary>
readonly struct Situation
{
    readonly int _lastColumn;

    public Situation(IPlayerView player, Regions grid, IBallView ball)
    {
        Side = player.Team.FieldSide;
        _lastColumn = grid.Factory.NumRegionsX - 1;
        // Both cells are the nearest ones on the pitch: a player who stands outside must find his way back, and a ball
        // that rests there must be fetched.
        Me = grid.NearestRegion(player.Position);
        Ball = grid.NearestRegion(ball.Position);
        Play = TeamTactics.WherePlayGoes(ball);
        HasBall = player.HasBall;
        TeamHasBall = TeamTactics.HasBall(player.Team, ball);
        BallIsFree = ball.Owner == null;

        int ballDepth = Depth(Ball.X);
        int playDepth = Depth(grid.NearestRegion(Play).X);
        // A player level with the ball is onside, so he may run beside a team-mate who has passed the defence. During a
        // pass, the place where the ball comes down counts instead.
        int line = Depth(TeamTactics.OffsideLineX(player.Team, grid.Factory));
        Offside = Math.Max(line, Math.Max(ballDepth, playDepth));
        Attacks = HasBall || IsAttack(ball.Owner, BallIsFree ? playDepth : ballDepth);
    }

    /// <summary>The half that the player's team defends.</summary>
    public FieldSide Side { get; }
    public Region Me { get; }
    public Region Ball { get; }

    /// <summary>The position where players will compete for the ball.</summary>
    public Vector3 Play { get; }
    public bool HasBall { get; }
    public bool TeamHasBall { get; }
    public bool BallIsFree { get; }

    /// <summary>Whether the player's team moves towards the opposing goal.</summary>
    public bool Attacks { get; }

    /// <summary>The player's own depth.</summary>
    public int FromOwnGoal => Depth(Me.X);
    public int ToGoal => _lastColumn - FromOwnGoal;

    /// <summary>The greatest depth at which the player is onside.</summary>
    public int Offside { get; }

    /// <summary>Converts a column into a depth, or a depth into a column.</summary>
    public int Depth(int column) => Side == FieldSide.Left ? column : _lastColumn - column;

    public bool IsInLastThird(Region r) => Depth(r.X) > AIController.AwayFieldDefenseBoundary;

    /// <summary>
    /// Whether the player's team attacks. In the middle third, that depends on who has the ball. A goalkeeper who holds
    /// the ball begins an attack.
    /// </summary>
    bool IsAttack(IPlayerView? owner, int depth) =>
        owner is { IsGoalkeeper: true }
            ? owner.BallInHands == TeamHasBall
            : depth > AIController.AwayFieldDefenseBoundary
                || (depth >= AIController.HomeFieldDefenseBoundary && TeamHasBall);
}
