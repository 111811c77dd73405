using Engine.Physics;

namespace Strikora.Stage;

/// <summary>
/// Measures how well a match obeys the user: whether the stick moves the player, whether passes go where the stick
/// points, how long buttons take to act, and how far the player is from the ball.
/// </summary>
sealed class UserNotes
{
    const float Answers = 1.5f;
    const float WideOfTheStick = 35;

    readonly Dictionary<string, double> sums = [];
    readonly Dictionary<string, double> longest = [];
    readonly List<double> passOff = [];
    readonly List<double> passDelay = [];
    readonly List<double> shotDelay = [];
    readonly List<double> answer = [];
    readonly List<string> stories = [];
    BallOwner? holder;
    SoccerPlayer? steered;
    SoccerPlayer? kickedBy;
    PlayerState kickedAs;
    Vector3 place;
    Vector3 way;
    Vector3 kickWay;
    string? why;
    int seed;
    int goals;
    double now;
    double still;
    double pressedAt;
    double turnedAt = -1;

    public void Add(string what, double by = 1) => sums[what] = sums.GetValueOrDefault(what) + by;

    double Sum(string what) => sums.GetValueOrDefault(what);

    public void Begin(int seed)
    {
        this.seed = seed;
        goals = 0;
        now = 0;
        pressedAt = 0;
        turnedAt = -1;
        steered = null;
        holder = null;
        kickedBy = null;
    }

    public void Watch(Game match, User user, float time)
    {
        now += time;
        if (user.Holds("Pass") || user.Holds("Shoot"))
        {
            pressedAt = now;
        }
        int scored = match.UIGameScore.HomeScore + match.UIGameScore.AwayScore;
        if (scored > goals)
        {
            EndShot('g');
        }
        goals = scored;
        if (!match.IsPlaying || match.State != GameState.Match || match.IsThrowIn || match.LockedByKickoff)
        {
            if (match.State == GameState.Corner || match.IsKickIn || match.IsThrowIn)
            {
                EndShot('o');
            }
            steered = null;
            holder = null;
            EndOfSilence();
            return;
        }
        Add("seconds", time);
        var ball = Ball.Instance!;
        if (match.ControlledPlayer is not SoccerPlayer me)
        {
            Add("nobody steered", time);
            return;
        }
        WatchBall(ball, me, user);
        WatchPlace(match, ball, me, time);
        WatchStick(ball, me, user, time);
        steered = me;
        place = me.Position;
    }

    /// <summary>Measures the user's kicks, their delay and direction, and counts shots and tackles.</summary>
    void WatchBall(Ball ball, SoccerPlayer me, User user)
    {
        if (holder is SoccerPlayer kicker && ball.Owner is null && kicker == kickedBy)
        {
            (kickedAs == PlayerState.Passing ? passDelay : shotDelay).Add(now - pressedAt);
            if (kickedAs == PlayerState.Passing && kickWay != Vector3.Zero)
            {
                float off = Maths.Angle((ball.Target - ball.Position).Flat(), kickWay);
                passOff.Add(off);
                Add("passes");
                if (off > WideOfTheStick)
                {
                    Add("passes wide of the stick");
                }
            }
        }
        if (
            holder is { } loser
            && ball.Owner is null
            && ball.PreviousOwner is { } winner
            && winner.ParentTeam != loser.ParentTeam
        )
        {
            Add(winner.ParentTeam.IsPlayerControlled ? "tackles" : "tackles against");
        }
        CountTackles(me.ParentTeam, "tries to tackle");
        CountTackles(me.ParentTeam.Game!.OtherTeam(me.ParentTeam)!, "tries to tackle against");
        WatchShots(ball);
        if (me.HasBall && me.State is PlayerState.Passing or PlayerState.Shooting)
        {
            if (kickedBy != me)
            {
                kickWay = user.Way;
            }
            kickedBy = me;
            kickedAs = me.State;
        }
        else
        {
            kickedBy = null;
        }
        holder = ball.Owner;
    }

    /// <summary>
    /// Each shot: whether it was the user's team, the distance from the goal, how far from the goal's centre it was
    /// aimed, its speed, and its end (g goal, s saved, b blocked, o wide).
    /// </summary>
    readonly List<(bool User, float Far, float Aside, float Speed, char End)> shots = [];
    SoccerPlayer? shooter;
    (float Far, float Aside, float Speed) shot;

    /// <summary>
    /// Follows each shot until a goalkeeper has touched the ball, another player has it or a goal is scored.
    /// </summary>
    void WatchShots(Ball ball)
    {
        if (
            holder is SoccerPlayer { State: PlayerState.Shooting or PlayerState.Idle, IsGoalkeeper: false } kicker
            && ball.Owner is null
            && shooting == kicker
        )
        {
            EndShot('o');
            float line = kicker.ParentTeam.FieldSide == FieldSide.Left ? Sheet.HalfLength : -Sheet.HalfLength;
            var v = ball.Get<RigidBody>()!.Velocity;
            shooter = kicker;
            shot = (
                (new Vector3(line, 0, 0) - ball.Position).Flat().Length(),
                ball.Position.Z + v.Z / v.X * (line - ball.Position.X),
                v.Length()
            );
        }
        shooting = ball.Owner is SoccerPlayer { State: PlayerState.Shooting } s ? s : null;
        if (shooter is null)
        {
            return;
        }
        if ((ball.Owner ?? ball.PreviousOwner) is SoccerPlayer now && now != shooter)
        {
            EndShot(now.IsGoalkeeper && now.ParentTeam != shooter.ParentTeam ? 's' : 'b');
        }
    }

    SoccerPlayer? shooting;

    void EndShot(char how)
    {
        if (shooter is { } by)
        {
            shots.Add((by.ParentTeam.IsPlayerControlled, shot.Far, shot.Aside, shot.Speed, how));
        }
        shooter = null;
    }

    void Table(bool user)
    {
        Console.WriteLine(
            user ? "shots of the user, by distance in units" : "shots of the computer, by distance in units"
        );
        foreach (var (least, most) in (ReadOnlySpan<(int, int)>)[(0, 20), (20, 30), (30, 40), (40, 200)])
        {
            var these = shots.Where(s => s.User == user && s.Far >= least && s.Far < most).ToArray();
            if (these.Length == 0)
            {
                continue;
            }
            int Ends(char how) => these.Count(s => s.End == how);
            Console.WriteLine(
                FormattableString.Invariant(
                    $"  {least, 3} to {most, 3}: {these.Length, 3} shots, {Ends('g')} goals, {Ends('s')} saved, {Ends('b')} blocked, {Ends('o')} wide; average speed {these.Average(s => s.Speed):0} units a second, aimed {these.Average(s => MathF.Abs(s.Aside)):0.0} units beside the centre"
                )
            );
        }
    }

    readonly HashSet<SoccerPlayer> tackling = [];

    void CountTackles(Team team, string what)
    {
        foreach (var p in team.Players)
        {
            if (p is null)
            {
                continue;
            }
            else if (p.State != PlayerState.Tackling)
            {
                tackling.Remove(p);
            }
            else if (tackling.Add(p))
            {
                Add(what);
            }
        }
    }

    void WatchPlace(Game match, Ball ball, SoccerPlayer me, float time)
    {
        if (ball.Owner is { } owner && owner.ParentTeam == me.ParentTeam)
        {
            return;
        }
        Add("without the ball", time);
        float mine = Far(me);
        float least = float.MaxValue;
        foreach (var mate in me.ParentTeam.Players)
        {
            if (mate is { IsGoalkeeper: false })
            {
                least = MathF.Min(least, Far(mate));
            }
        }
        if (mine > 12 && mine > least + 8)
        {
            Add("far from the play", time);
        }
        float Far(SoccerPlayer p) => (p.Position - ball.Position).Flat().Length();
    }

    void WatchStick(Ball ball, SoccerPlayer me, User user, float time)
    {
        if (user.Way == Vector3.Zero)
        {
            way = Vector3.Zero;
            turnedAt = -1;
            EndOfSilence();
            return;
        }
        if (steered != me)
        {
            EndOfSilence();
            return;
        }
        if (way == Vector3.Zero || Maths.Angle(way, user.Way) > 50)
        {
            EndOfSilence();
            turnedAt = now;
            way = user.Way;
        }
        var moved = (me.Position - place).Flat() / time;
        bool answers = moved.Length() > Answers && Vector3.Dot(moved.Unit(), user.Way) > .5f;
        if (answers)
        {
            if (turnedAt >= 0)
            {
                answer.Add(now - turnedAt);
            }
            turnedAt = -1;
            EndOfSilence();
            return;
        }
        still += time;
        why = Reason(ball, me, moved);
        Add("silent: " + why, time);
        if (still > longest.GetValueOrDefault(why))
        {
            longest[why] = still;
        }
    }

    void EndOfSilence()
    {
        if (still > 1 && why is not null)
        {
            Add("silences over 1 s");
            stories.Add(
                FormattableString.Invariant($"match {seed}, {now - still:0.0} s: no response for {still:0.0} s {why}")
            );
        }
        still = 0;
        why = null;
    }

    static string Reason(Ball ball, SoccerPlayer me, Vector3 moved)
    {
        if (me.IsLocked)
        {
            return me.State == PlayerState.Idle ? "trick" : me.State.ToString().ToLowerInvariant();
        }
        if (me.IsFocusing)
        {
            return "chases";
        }
        if (me.Controller is not NewPlayerController body)
        {
            return "first generation";
        }
        string who = me.IsGoalkeeper ? "keeper " : "";
        string what = moved.Length() > Answers ? "runs elsewhere" : "stands";
        string how =
            FigureStates.Down.Has(body.animator.State(2)) ? "down"
            : body.IsInPivotFull ? "turning"
            : body.IsInDefending ? "defending"
            : body.IsAnyTransition ? "changing over"
            : ball.Owner is null ? "ball free"
            : me.HasBall ? "with the ball"
            : "without the ball";
        return $"{who}{what}, {how}";
    }

    public void Print(bool stories)
    {
        static double Part(List<double> values, double part) =>
            values.Count == 0 ? 0 : values.Order().ElementAt((int)(values.Count * part));
        static void Line(string name, FormattableString value) =>
            Console.WriteLine($"{name, -34}{FormattableString.Invariant(value)}");
        double matches = Sum("won") + Sum("drawn") + Sum("lost");
        Line("won, drawn, lost", $"{Sum("won")}, {Sum("drawn")}, {Sum("lost")}");
        Line("points", $"{3 * Sum("won") + Sum("drawn")} of {3 * matches}");
        Line("own goals", $"{Sum("own goals")}, against {Sum("own goals against")}");
        foreach (
            string what in (string[])
                ["goals", "shots", "on target", "tackles", "tries to tackle", "passes played", "passes completed"]
        )
        {
            Line(what + " a match", $"{Sum(what) / matches:0.0}, against {Sum(what + " against") / matches:0.0}");
        }
        Line(
            "shots on target saved",
            $"{100 * (1 - Sum("goals") / Sum("on target")):0} % of the user's, and of the computer's {100 * (1 - Sum("goals against") / Sum("on target against")):0} %"
        );
        Table(user: true);
        Table(user: false);
        Line("passes seen", $"{Sum("passes"):0} in {Sum("seconds"):0} s of play");
        Line(
            "  over 35 degrees off the stick",
            $"{100 * Sum("passes wide of the stick") / Math.Max(1, Sum("passes")):0} %, half are within {Part(passOff, .5):0} degrees"
        );
        Line(
            "from releasing Pass to the kick",
            $"{Part(passDelay, .5):0.00} s, slowest tenth {Part(passDelay, .9):0.00}"
        );
        Line(
            "from releasing Shoot to the kick",
            $"{Part(shotDelay, .5):0.00} s, slowest tenth {Part(shotDelay, .9):0.00}"
        );
        Line("from the stick to the run", $"{Part(answer, .5):0.00} s, slowest tenth {Part(answer, .9):0.00}");
        Line(
            "far from the play",
            $"{100 * Sum("far from the play") / Math.Max(1, Sum("without the ball")):0} % of the time without the ball"
        );
        Line("stick without effect over 1 s", $"{Sum("silences over 1 s"):0} times");
        foreach (
            var (what, time) in sums.Where(s => s.Key.StartsWith("silent: ", StringComparison.Ordinal))
                .OrderByDescending(s => s.Value)
        )
        {
            Line(
                "  " + what["silent: ".Length..],
                $"{100 * time / Sum("seconds"):0.0} % of play, at most {longest[what["silent: ".Length..]]:0.0} s"
            );
        }
        if (stories)
        {
            foreach (string story in this.stories)
            {
                Console.WriteLine("  " + story);
            }
        }
    }
}
