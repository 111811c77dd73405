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
        PlayerRegion = grid.NearestRegion(player.Position);
        BallRegion = grid.NearestRegion(ball.Position);
        PlayPosition = TeamTactics.PredictPlayPosition(ball);
        HasBall = player.HasBall;
        TeamHasBall = TeamTactics.HasBall(player.Team, ball);
        BallIsFree = ball.Owner == null;

        int ballDepth = ToDepth(BallRegion.X);
        int playDepth = ToDepth(grid.NearestRegion(PlayPosition).X);
        // A player level with the ball is onside, so he may run beside a team-mate who has passed the defence. During a
        // pass, the place where the ball comes down counts instead.
        int line = ToDepth(TeamTactics.OffsideLineX(player.Team, grid.Factory));
        OffsideDepth = Math.Max(line, Math.Max(ballDepth, playDepth));
        IsAttacking = HasBall || IsAttack(ball.Owner, BallIsFree ? playDepth : ballDepth);
    }

    /// <summary>The half that the player's team defends.</summary>
    public FieldSide Side { get; }
    public Region PlayerRegion { get; }
    public Region BallRegion { get; }

    /// <summary>The position where players will compete for the ball.</summary>
    public Vector3 PlayPosition { get; }
    public bool HasBall { get; }
    public bool TeamHasBall { get; }
    public bool BallIsFree { get; }

    /// <summary>Whether the player's team moves towards the opposing goal.</summary>
    public bool IsAttacking { get; }

    /// <summary>The player's own depth.</summary>
    public int ColumnsFromOwnGoal => ToDepth(PlayerRegion.X);
    public int ColumnsToGoal => _lastColumn - ColumnsFromOwnGoal;

    /// <summary>The greatest depth at which the player is onside.</summary>
    public int OffsideDepth { get; }

    /// <summary>Converts a column into a depth, or a depth into a column.</summary>
    public int ToDepth(int column) => Side == FieldSide.Left ? column : _lastColumn - column;

    public bool IsInLastThird(Region r) => ToDepth(r.X) > AIController.AwayFieldDefenseBoundary;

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
