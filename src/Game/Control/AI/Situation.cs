namespace Strikora.Control;

/// <summary>
/// The match as one player finds it when it is his turn to think. Depths are counted in columns from his own goal line, so
/// that both halves are played alike.
/// </summary>
readonly struct Situation
{
    readonly int _lastColumn;

    public Situation(IPlayerView player, Regions grid, IBallView ball)
    {
        Side = player.Team.FieldSide;
        _lastColumn = grid.Factory.NumRegionsX - 1;
        // Whoever stands beyond a line must find his way back, and a ball that came to rest there must be fetched.
        Me = grid.NearestRegion(player.Position);
        Ball = grid.NearestRegion(ball.Position);
        Play = TeamTactics.WherePlayGoes(ball);
        HasBall = player.HasBall;
        TeamHasBall = TeamTactics.HasBall(player.Team, ball);
        BallIsFree = ball.Owner == null;

        int ballDepth = Depth(Ball.X);
        int playDepth = Depth(grid.NearestRegion(Play).X);
        // Level with the ball he is onside, and runs into the area beside a team-mate who is through. Once a pass is under way
        // everybody may run.
        int line = Depth(TeamTactics.OffsideLineX(player.Team, grid.Factory));
        Offside = Math.Max(line, Math.Max(ballDepth, playDepth));
        Attacks = HasBall || IsAttack(ball.Owner, BallIsFree ? playDepth : ballDepth);
    }

    /// <summary>The half that his side defends.</summary>
    public FieldSide Side { get; }
    public Region Me { get; }
    public Region Ball { get; }

    /// <summary>Where the ball will be fought for.</summary>
    public Vector3 Play { get; }
    public bool HasBall { get; }
    public bool TeamHasBall { get; }
    public bool BallIsFree { get; }

    /// <summary>His side moves towards the opposing goal.</summary>
    public bool Attacks { get; }

    /// <summary>His own depth.</summary>
    public int FromOwnGoal => Depth(Me.X);
    public int ToGoal => _lastColumn - FromOwnGoal;

    /// <summary>The depth up to which he is onside.</summary>
    public int Offside { get; }

    /// <summary>Turns a column into a depth, and a depth into a column.</summary>
    public int Depth(int column) => Side == FieldSide.Left ? column : _lastColumn - column;

    public bool IsInLastThird(Region r) => Depth(r.X) > AIController.AwayFieldDefenseBoundary;

    /// <summary>A keeper who holds the ball begins an attack. In the middle third it depends on who has the ball.</summary>
    bool IsAttack(IPlayerView? owner, int depth) =>
        owner is { IsGoalkeeper: true }
            ? owner.BallInHands == TeamHasBall
            : depth > AIController.AwayFieldDefenseBoundary
                || (depth >= AIController.HomeFieldDefenseBoundary && TeamHasBall);
}
