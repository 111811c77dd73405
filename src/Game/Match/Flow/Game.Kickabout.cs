namespace Strikora.Match;

// Play without clock, whistle and taps, for whoever works on how the teams play.
partial class Game
{
    /// <summary>What stopped the play, or none while it goes on.</summary>
    internal string? Stoppage =>
        _phase.Is(PhaseFlags.Goal) ? "goal"
        : _phase.Is(PhaseFlags.ThrowIn) ? "throw-in"
        : State == GameState.Corner ? "corner"
        : _phase.Is(PhaseFlags.GoalKick) ? "goal kick"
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
        _phase.Begin(GameState.Match);
        transitionScreen.OnTransitionEnded();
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
