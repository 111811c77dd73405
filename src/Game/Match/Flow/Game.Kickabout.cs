namespace Strikora.Match;

// Play without clock, whistle and taps, for whoever works on how the teams play.
partial class Game
{
    /// <summary>What stopped the play, or none while it goes on.</summary>
    internal string? Stoppage =>
        _isGoal ? "goal"
        : _isBeforeThrowIn ? "throw-in"
        : _gameState == GameState.Corner ? "corner"
        : _isBeforeKickIn ? "goal kick"
        : null;

    internal Team? LastScorers =>
        _goalScorer?.ParentTeam is { } team
            ? _wasOwnGoal
                ? OtherTeam(team)
                : team
            : null;

    /// <summary>Forgets what stopped the play and lets a team kick off.</summary>
    internal void RestartInTheMiddle(Team kicking)
    {
        StopRoutines();
        LeaveEveryStoppage();
        _gameState = GameState.Match;
        transitionScreen.OnTransitionEnded();
        _gameIsRunning = true;
        SetupBallForSpecialMode(_stadium.KickoffPosition.Position.WithY(Core.BallZeroY));
        foreach (var team in BothTeams)
        {
            team.ResetAllPlayers();
            team.StartPlaying();
            _stadium.ApplyKickOffPositions(team, team == kicking);
        }
        var taker = kicking.GetKickoffPlayer()!;
        PlaceOnSpot(taker);
        _ball.ResetFlags(all: true);
        _ball.BlockAut(false);
        taker.GiveBall(_ball);
        StartKickoff();
    }
}
