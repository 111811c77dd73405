namespace Strikora.Workshop;

/// <summary>
/// Watches a match frame by frame, whoever plays it, and notes every broken law of football and the second in which it was
/// broken. Judges only by what can be seen: ball, players and score.
/// </summary>
public sealed class Referee
{
    const float MinBallOutDistance = .6f;

    /// <summary>Distance in units by which a player may leave the pitch, for example to take a throw-in.</summary>
    const float MaxPlayerDistanceOutside = 5.5f;
    const float MaxStoppageSeconds = 40;
    const float MinSecondsFromRestartToOut = .15f;

    /// <summary>
    /// The ball may go out right after a restart only if it has moved by this distance in units, as after a throw-in beside
    /// the corner flag.
    /// </summary>
    const float MinBallDistanceAfterRestart = 5;

    readonly List<string> breaches = [];
    readonly HashSet<string> knownBreaches = [];
    readonly Dictionary<string, double> breachStartTimes = [];
    readonly int[] score = new int[2];
    readonly int[] opponentOwnGoals = new int[2];

    double matchSeconds;
    double secondsInPlay;
    double restartTime = -1;
    Vector3 restartBallPosition;
    string? phase;
    double phaseStartTime;
    bool wasPlaying;
    bool isShootout;
    Vector3 lastBallPosition;

    /// <summary>The team whose player had or touched the ball last, up to the previous frame.</summary>
    Team? lastTouchingTeam;

    /// <summary>
    /// The team that has to take the next throw-in, corner, goal kick or kick-off; null if that isn't known.
    /// </summary>
    Team? restartingTeam;
    Vector3 ballOutPosition;

    /// <summary>The broken laws, each with the second of the match in which it was first seen.</summary>
    public IReadOnlyList<string> Breaches => breaches;

    /// <summary>Number of goals that each team got through its opponents' own goals, the home team first.</summary>
    public IReadOnlyList<int> OpponentOwnGoals => opponentOwnGoals;

    /// <summary>To be called after every frame of a match.</summary>
    public void JudgeFrame(Game match)
    {
        if (match.IsPaused || Ball.Instance is not { } ball || match.State == GameState.Unknown)
        {
            return;
        }
        matchSeconds += Time.Delta;
        JudgePhase(match);
        isShootout |= match.IsPenaltyShootout;
        if (!isShootout && match.State != GameState.MatchPreview)
        {
            JudgeScore(match, ball);
            JudgePlay(match, ball);
        }
        wasPlaying = match.IsPlaying;
        lastTouchingTeam = FindLastTeamAtBall(ball);
        lastBallPosition = ball.Position;
    }

    static Team? FindLastTeamAtBall(Ball ball) => (ball.Owner ?? ball.PreviousOwner)?.ParentTeam;

    // ---- phases

    void JudgePhase(Game match)
    {
        string? name = PhaseTable.FindPhaseName(match.State, match.Flags);
        if (name == null)
        {
            AddBreach("unknown phase", $"{match.State} with {match.Flags}");
        }
        if (name != phase)
        {
            phase = name;
            phaseStartTime = matchSeconds;
            JudgeNewPhase(match);
        }
        else if (!match.IsPlaying && matchSeconds - phaseStartTime > MaxStoppageSeconds)
        {
            AddBreach("nobody restarts the match", $"the phase is still \"{phase}\"");
        }
    }

    void JudgeNewPhase(Game match)
    {
        switch (phase)
        {
            case "before a half":
                restartingTeam = match.UIGameTime.IsSecondHalf ? match.teamB : match.teamA;
                break;
            case "kick-off":
                JudgeKickOff(match);
                break;
            case "throw-in":
                JudgeRestartingTeam("throw-in");
                Expect(
                    MathF.Abs(Ball.Instance!.Position.X) < PitchDimensions.HalfLength - 1
                        && MathF.Abs(Ball.Instance.Position.X - ballOutPosition.X) < 4,
                    "throw-in from the wrong place",
                    $"{Ball.Instance.Position:0.0} for {ballOutPosition:0.0}"
                );
                break;
            case "user's goal kick" or "computer's goal kick":
                JudgeRestartingTeam("goal kick");
                break;
            case "final whistle":
                JudgeStatistics(match);
                break;
        }
    }

    void JudgeRestartingTeam(string restart) =>
        Expect(
            restartingTeam is null || FindLastTeamAtBall(Ball.Instance!) == restartingTeam,
            $"the wrong side takes the {restart}",
            $"it went out at {ballOutPosition:0.0}"
        );

    void JudgeKickOff(Game match)
    {
        var ball = Ball.Instance!;
        JudgeRestartingTeam("kick-off");
        Expect(ball.Position.Flat().Length() < 2, "kick-off away from the centre", $"{ball.Position:0.0}");
        foreach (var player in AllPlayers(match))
        {
            float ahead = player.ParentTeam.FieldSide == FieldSide.Left ? player.Position.X : -player.Position.X;
            Expect(ahead < 2, "a player in the wrong half at the kick-off", Describe(player));
        }
    }

    // ---- goals

    void JudgeScore(Game match, Ball ball)
    {
        JudgeGoals(match, ball, match.teamA, match.UIGameScore.HomeScore);
        JudgeGoals(match, ball, match.teamB, match.UIGameScore.AwayScore);
    }

    void JudgeGoals(Game match, Ball ball, Team team, int goals)
    {
        int side = (int)team.TeamSide;
        if (goals == score[side])
        {
            return;
        }
        Expect(goals == score[side] + 1, "more than one goal at once", $"{score[side]} to {goals}");
        score[side] = goals;
        Expect(wasPlaying, "a goal while play was stopped", $"ball at {ball.Position:0.0}");
        var conceding = match.OtherTeam(team);
        float end = conceding.FieldSide == FieldSide.Left ? -PitchDimensions.HalfLength : PitchDimensions.HalfLength;
        Expect(
            MathF.Abs(ball.Position.X - end) < 6 && MathF.Abs(ball.Position.Z) < PitchDimensions.GoalWidth / 2 + 1,
            "a goal without a ball in that net",
            $"ball at {ball.Position:0.0}"
        );
        opponentOwnGoals[side] += FindLastTeamAtBall(ball) == conceding ? 1 : 0;
        restartingTeam = conceding;
    }

    void JudgeStatistics(Game match)
    {
        if (GameStats.Instance is not { } stats)
        {
            return;
        }
        float held = 0;
        foreach (var side in new[] { TeamSide.Home, TeamSide.Away })
        {
            var team = stats.Stats(side);
            int goals = score[(int)side] - opponentOwnGoals[(int)side];
            held += team.GetPossessionTotal;
            Expect(
                goals <= team.GetShotsOnTargetTotal && team.GetShotsOnTargetTotal <= team.GetShotsTotal,
                "shots don't add up",
                $"{side}: {goals} goals, {team.GetShotsOnTargetTotal} of {team.GetShotsTotal} on target"
            );
            Expect(
                team.GetPassesCompleted <= team.GetPassesTotal,
                "passes don't add up",
                $"{side}: {team.GetPassesCompleted} of {team.GetPassesTotal}"
            );
        }
        Expect(held <= secondsInPlay + 2, "possession doesn't add up", $"{held:0} of {secondsInPlay:0} s");
    }

    // ---- open play

    void JudgePlay(Game match, Ball ball)
    {
        var place = ball.Position;
        if (!match.IsPlaying)
        {
            if (wasPlaying)
            {
                JudgeStoppage(match, ball);
            }
            breachStartTimes.Clear();
            return;
        }
        if (!wasPlaying && secondsInPlay > 0)
        {
            restartTime = matchSeconds;
            restartBallPosition = lastBallPosition;
        }
        secondsInPlay += Time.Delta;

        bool free = !ball.HasOwner;
        bool still = Vector3.Distance(place, lastBallPosition) < Time.Delta;
        bool saved = ball.Owner is { BallInHands: true, Type: FieldObjectType.Goalkeeper };
        bool isOut =
            MathF.Abs(place.X) > PitchDimensions.HalfLength + MinBallOutDistance
            || MathF.Abs(place.Z) > PitchDimensions.HalfWidth + MinBallOutDistance;
        NoteIfLasting("the ball hangs in the air", free && still && place.Y > 1, .3f, () => $"{place:0.0}");
        NoteIfLasting("nobody fetches the ball", free && still, 12, () => $"{place:0.0}");
        NoteIfLasting(
            "the ball is out and play goes on",
            isOut && !saved && matchSeconds - restartTime > 1,
            .5f,
            () => $"{place:0.0}, {DescribeOwner(ball)}"
        );
        foreach (var player in AllPlayers(match))
        {
            var at = player.Position;
            bool isLost =
                MathF.Abs(at.X) > PitchDimensions.HalfLength + MaxPlayerDistanceOutside
                || MathF.Abs(at.Z) > PitchDimensions.HalfWidth + MaxPlayerDistanceOutside;
            bool isOffTheGround = MathF.Abs(at.Y - player.Controller.DefaultY) > .05f || float.IsNaN(at.Y);
            if (isLost || isOffTheGround)
            {
                AddBreach(isLost ? "a player leaves the pitch" : "a player is off the ground", Describe(player));
            }
        }
        if (ball.Owner is SoccerPlayer { BallInHands: true, IsGoalkeeper: true } keeper)
        {
            NoteIfLasting(
                "a goalkeeper carries the ball over the goal line",
                MathF.Abs(keeper.Position.X) > PitchDimensions.HalfLength,
                .3f,
                () => Describe(keeper)
            );
            NoteIfLasting(
                "a goalkeeper handles the ball outside the penalty area",
                !Stadium.Instance!.IsInPenaltyArea(keeper.Position, keeper.ParentTeam.FieldSide, out _),
                .3f,
                () => Describe(keeper)
            );
        }
    }

    /// <summary>
    /// Remembers where the ball went out and which team has to take the restart, so that the restart can be judged.
    /// </summary>
    void JudgeStoppage(Game match, Ball ball)
    {
        restartingTeam = match.StoppageReason == "goal" ? restartingTeam : null;
        ballOutPosition = ball.Position;
        if (match.StoppageReason is not (null or "goal"))
        {
            // If the ball was touched in the frame in which it went out, nobody knows which came first, so either team may
            // restart.
            restartingTeam = FindLastTeamAtBall(ball) == lastTouchingTeam ? match.OtherTeam(lastTouchingTeam) : null;
            Expect(
                matchSeconds - restartTime > MinSecondsFromRestartToOut
                    || Vector3.Distance(restartBallPosition, ballOutPosition) > MinBallDistanceAfterRestart,
                "the ball is out again right after the restart",
                $"{match.StoppageReason} at {ballOutPosition:0.0}"
            );
        }
    }

    /// <summary>All players except the hidden stand-ins for goalkeepers in matches without goalkeepers.</summary>
    static IEnumerable<SoccerPlayer> AllPlayers(Game match) =>
        match.teamA.Players.Concat(match.teamB.Players).OfType<SoccerPlayer>().Where(player => !player.IsDummy);

    static string DescribeOwner(Ball ball) =>
        ball.Owner is SoccerPlayer player ? $"held by {Describe(player)}" : "free";

    static string Describe(SoccerPlayer player) =>
        FormattableString.Invariant(
            $"no. {player.PlayerNumber} of {player.ParentTeam.TeamSide} at {player.Position:0.0}"
        );

    // ---- notes

    /// <summary>Notes a broken law only after it has been broken for this number of seconds.</summary>
    void NoteIfLasting(string law, bool isBroken, float seconds, Func<string> detail)
    {
        if (!isBroken)
        {
            breachStartTimes.Remove(law);
        }
        else if (!breachStartTimes.TryGetValue(law, out double began))
        {
            breachStartTimes[law] = matchSeconds;
        }
        else if (matchSeconds - began > seconds)
        {
            AddBreach(law, detail());
        }
    }

    void Expect(bool isLawful, string breach, string detail)
    {
        if (!isLawful)
        {
            AddBreach(breach, detail);
        }
    }

    void AddBreach(string breach, string detail)
    {
        if (knownBreaches.Add(breach))
        {
            breaches.Add(FormattableString.Invariant($"{matchSeconds:0.0} s: {breach} ({detail})"));
        }
    }
}
