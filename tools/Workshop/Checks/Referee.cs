namespace Strikora.Workshop;

/// <summary>
/// Watches a match frame by frame, whoever plays it, and notes every broken law of the game with its second. It judges
/// only by what can be seen: ball, players and score.
/// </summary>
public sealed class Referee
{
    const float OverTheLine = .6f;

    /// <summary>Distance in units by which a player may be outside the pitch, as after a throw-in.</summary>
    const float Outside = 5.5f;
    const float LongestStop = 40;
    const float OutAgain = .15f;

    /// <summary>
    /// Distance in units after which a ball counts as played. From a throw-in beside the corner flag, the ball may go
    /// straight over the goal line.
    /// </summary>
    const float ReallyPlayed = 5;

    readonly List<string> breaches = [];
    readonly HashSet<string> noted = [];
    readonly Dictionary<string, double> since = [];
    readonly int[] score = new int[2];
    readonly int[] ownGoals = new int[2];

    double now;
    double played;
    double resumed = -1;
    Vector3 resumedAt;
    string? phase;
    double phaseBegan;
    bool wasPlaying;
    bool shootout;
    Vector3 ballWas;

    /// <summary>The team whose player had or touched the ball last.</summary>
    Team? touched;

    /// <summary>
    /// The team that has to take the next throw-in, corner, goal kick or kick-off; null if that isn't known.
    /// </summary>
    Team? restarts;
    Vector3 wentOut;

    /// <summary>The broken laws, each with the second of the match in which it was first seen.</summary>
    public IReadOnlyList<string> Breaches => breaches;

    /// <summary>Number of goals that each team got through an opponent's own goal, the home team first.</summary>
    public IReadOnlyList<int> OwnGoals => ownGoals;

    /// <summary>Judges one frame. To be called after every frame of a match.</summary>
    public void Watch(Game match)
    {
        if (match.IsPaused || Ball.Instance is not { } ball || match.State == GameState.Unknown)
        {
            return;
        }
        now += Time.Delta;
        JudgePhase(match);
        shootout |= match.IsPenaltyShootout;
        if (!shootout && match.State != GameState.MatchPreview)
        {
            JudgeScore(match, ball);
            JudgePlay(match, ball);
        }
        wasPlaying = match.IsPlaying;
        touched = LastTouch(ball);
        ballWas = ball.Position;
    }

    static Team? LastTouch(Ball ball) => (ball.Owner ?? ball.PreviousOwner)?.ParentTeam;

    // ---- phases

    void JudgePhase(Game match)
    {
        string? name = PhaseTable.NameOf(match.State, match.Flags);
        if (name == null)
        {
            Note("unknown phase", $"{match.State} with {match.Flags}");
        }
        if (name != phase)
        {
            phase = name;
            phaseBegan = now;
            PhaseBegins(match);
        }
        else if (!match.IsPlaying && now - phaseBegan > LongestStop)
        {
            Note("nobody restarts the match", $"\"{phase}\" lasts");
        }
    }

    void PhaseBegins(Game match)
    {
        switch (phase)
        {
            case "before a half":
                restarts = match.UIGameTime.IsSecondHalf ? match.teamB : match.teamA;
                break;
            case "kick-off":
                JudgeKickOff(match);
                break;
            case "throw-in":
                JudgeTaker("throw-in");
                Expect(
                    MathF.Abs(Ball.Instance!.Position.X) < Sheet.HalfLength - 1
                        && MathF.Abs(Ball.Instance.Position.X - wentOut.X) < 4,
                    "throw-in from the wrong place",
                    $"{Ball.Instance.Position:0.0} for {wentOut:0.0}"
                );
                break;
            case "user's goal kick" or "computer's goal kick":
                JudgeTaker("goal kick");
                break;
            case "final whistle":
                JudgeStatistics(match);
                break;
        }
    }

    void JudgeTaker(string what) =>
        Expect(
            restarts is null || LastTouch(Ball.Instance!) == restarts,
            $"the wrong side takes the {what}",
            $"it went out at {wentOut:0.0}"
        );

    void JudgeKickOff(Game match)
    {
        var ball = Ball.Instance!;
        JudgeTaker("kick-off");
        Expect(ball.Position.Flat().Length() < 2, "kick-off away from the centre", $"{ball.Position:0.0}");
        foreach (var player in Everybody(match))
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
        float end = conceding.FieldSide == FieldSide.Left ? -Sheet.HalfLength : Sheet.HalfLength;
        Expect(
            MathF.Abs(ball.Position.X - end) < 6 && MathF.Abs(ball.Position.Z) < Sheet.GoalWidth / 2 + 1,
            "a goal without a ball in that net",
            $"ball at {ball.Position:0.0}"
        );
        ownGoals[side] += LastTouch(ball) == conceding ? 1 : 0;
        restarts = conceding;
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
            int goals = score[(int)side] - ownGoals[(int)side];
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
        Expect(held <= played + 2, "possession doesn't add up", $"{held:0} of {played:0} s");
    }

    // ---- open play

    void JudgePlay(Game match, Ball ball)
    {
        var place = ball.Position;
        if (!match.IsPlaying)
        {
            if (wasPlaying)
            {
                BallIsDead(match, ball);
            }
            since.Clear();
            return;
        }
        if (!wasPlaying && played > 0)
        {
            resumed = now;
            resumedAt = ballWas;
        }
        played += Time.Delta;

        bool free = !ball.HasOwner;
        bool still = Vector3.Distance(place, ballWas) < Time.Delta;
        bool saved = ball.Owner is { BallInHands: true, Type: FieldObjectType.Goalkeeper };
        bool isOut =
            MathF.Abs(place.X) > Sheet.HalfLength + OverTheLine || MathF.Abs(place.Z) > Sheet.HalfWidth + OverTheLine;
        Lasting("the ball hangs in the air", free && still && place.Y > 1, .3f, () => $"{place:0.0}");
        Lasting("nobody fetches the ball", free && still, 12, () => $"{place:0.0}");
        Lasting(
            "the ball is out and play goes on",
            isOut && !saved && now - resumed > 1,
            .5f,
            () => $"{place:0.0}, {Holder(ball)}"
        );
        foreach (var player in Everybody(match))
        {
            var at = player.Position;
            bool isLost = MathF.Abs(at.X) > Sheet.HalfLength + Outside || MathF.Abs(at.Z) > Sheet.HalfWidth + Outside;
            bool isOffTheGround = MathF.Abs(at.Y - player.Controller.DefaultY) > .05f || float.IsNaN(at.Y);
            if (isLost || isOffTheGround)
            {
                Note(isLost ? "a player leaves the pitch" : "a player is off the ground", Describe(player));
            }
        }
        if (ball.Owner is SoccerPlayer { BallInHands: true, IsGoalkeeper: true } keeper)
        {
            Lasting(
                "a goalkeeper carries the ball over the goal line",
                MathF.Abs(keeper.Position.X) > Sheet.HalfLength,
                .3f,
                () => Describe(keeper)
            );
            Lasting(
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
    void BallIsDead(Game match, Ball ball)
    {
        restarts = match.Stoppage == "goal" ? restarts : null;
        wentOut = ball.Position;
        if (match.Stoppage is not (null or "goal"))
        {
            // If the last touch was in the same frame in which the ball went out, either team may restart.
            restarts = LastTouch(ball) == touched ? match.OtherTeam(touched) : null;
            Expect(
                now - resumed > OutAgain || Vector3.Distance(resumedAt, wentOut) > ReallyPlayed,
                "the ball is out again right after the restart",
                $"{match.Stoppage} at {wentOut:0.0}"
            );
        }
    }

    /// <summary>All players except the hidden stand-ins for goalkeepers in matches without goalkeepers.</summary>
    static IEnumerable<SoccerPlayer> Everybody(Game match) =>
        match.teamA.Players.Concat(match.teamB.Players).OfType<SoccerPlayer>().Where(player => !player.IsDummy);

    static string Holder(Ball ball) => ball.Owner is SoccerPlayer player ? $"held by {Describe(player)}" : "free";

    static string Describe(SoccerPlayer player) =>
        FormattableString.Invariant(
            $"no. {player.PlayerNumber} of {player.ParentTeam.TeamSide} at {player.Position:0.0}"
        );

    // ---- notes

    /// <summary>Notes a broken law only once it has been broken for this number of seconds.</summary>
    void Lasting(string law, bool broken, float seconds, Func<string> detail)
    {
        if (!broken)
        {
            since.Remove(law);
        }
        else if (!since.TryGetValue(law, out double began))
        {
            since[law] = now;
        }
        else if (now - began > seconds)
        {
            Note(law, detail());
        }
    }

    void Expect(bool lawful, string breach, string detail)
    {
        if (!lawful)
        {
            Note(breach, detail);
        }
    }

    void Note(string breach, string detail)
    {
        if (noted.Add(breach))
        {
            breaches.Add(FormattableString.Invariant($"{now:0.0} s: {breach} ({detail})"));
        }
    }
}
