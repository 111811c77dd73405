namespace Strikora.Control;

/// <summary>
/// The match as one player finds it when he decides. Positions are measured in grid columns from the player's own goal line
/// (depth), so that the same rules hold in both halves.
/// </summary>
readonly struct PlayerSituation
{
    readonly int _lastGridColumn;

    public PlayerSituation(IPlayerView player, Regions grid, IBallView ball)
    {
        Side = player.Team.FieldSide;
        _lastGridColumn = grid.Factory.NumRegionsX - 1;
        // A player or a ball outside the pitch belongs to the nearest grid cell, so that the player finds his way back and
        // the ball is fetched.
        PlayerRegion = grid.NearestRegion(player.Position);
        BallRegion = grid.NearestRegion(ball.Position);
        ExpectedBallPosition = TeamTactics.PredictBallPosition(ball);
        HasBall = player.HasBall;
        TeamHasBall = TeamTactics.HasBall(player.Team, ball);
        BallIsFree = ball.Owner == null;

        int ballDepth = ToDepth(BallRegion.X);
        int playDepth = ToDepth(grid.NearestRegion(ExpectedBallPosition).X);
        // A player level with the ball, or with the point where a pass comes down, is onside.
        int line = ToDepth(TeamTactics.OffsideLineX(player.Team, grid.Factory));
        MaxOnsideDepth = Math.Max(line, Math.Max(ballDepth, playDepth));
        IsAttacking = HasBall || DetermineWhetherAttacking(ball.Owner, BallIsFree ? playDepth : ballDepth);
    }

    /// <summary>The half that the player's team defends.</summary>
    public FieldSide Side { get; }
    public Region PlayerRegion { get; }
    public Region BallRegion { get; }

    /// <summary>The position where players will compete for the ball.</summary>
    public Vector3 ExpectedBallPosition { get; }
    public bool HasBall { get; }
    public bool TeamHasBall { get; }
    public bool BallIsFree { get; }

    /// <summary>Whether the player's team moves towards the opposing goal.</summary>
    public bool IsAttacking { get; }

    public int ColumnsFromOwnGoal => ToDepth(PlayerRegion.X);
    public int ColumnsToGoal => _lastGridColumn - ColumnsFromOwnGoal;

    /// <summary>Greatest distance in grid columns from his own goal line at which the player is onside.</summary>
    public int MaxOnsideDepth { get; }

    /// <summary>
    /// Converts a grid column into a depth, which is its distance in columns from the player's own goal line, or back.
    /// </summary>
    public int ToDepth(int column) => Side == FieldSide.Left ? column : _lastGridColumn - column;

    public bool IsInLastThird(Region r) => ToDepth(r.X) > AIController.AwayFieldDefenseBoundary;

    /// <summary>
    /// Whether the player's team attacks. In the middle third, that depends on who has the ball. A goalkeeper who holds
    /// the ball begins an attack.
    /// </summary>
    bool DetermineWhetherAttacking(IPlayerView? ballOwner, int ballDepth) =>
        ballOwner is { IsGoalkeeper: true }
            ? ballOwner.BallInHands == TeamHasBall
            : ballDepth > AIController.AwayFieldDefenseBoundary
                || (ballDepth >= AIController.HomeFieldDefenseBoundary && TeamHasBall);
}
