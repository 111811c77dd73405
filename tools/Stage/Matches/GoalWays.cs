namespace Strikora.Stage;

/// <summary>How a side's goals come about, and whether anybody could have finished a shot that comes back.</summary>
sealed class GoalWays
{
    const float LongBall = 30;
    const float AtOnce = 1;
    const float AreaDepth = 31;
    const float AreaHalfWidth = 30;

    readonly Dictionary<string, int> ways = [];
    SoccerPlayer? holder;
    bool wasShooting;
    Vector3 released;
    double now;
    double since;
    string way = "";
    string shot = "";
    int scored;
    int shots;
    int accompanied;

    public void Begin()
    {
        holder = null;
        scored = 0;
        shot = "";
    }

    /// <summary>Every frame; the side is the one whose goals count.</summary>
    public void Watch(Game match, Team side, float time)
    {
        now += time;
        int goals = match.UIGameScore is { } score
            ? side.TeamSide == TeamSide.Home
                ? score.HomeScore
                : score.AwayScore
            : 0;
        if (goals > scored)
        {
            ways[shot] = ways.GetValueOrDefault(shot) + 1;
        }
        scored = goals;
        if (!match.IsPlaying || match.State != GameState.Match)
        {
            way = "set piece";
            holder = null;
            return;
        }
        var ball = Ball.Instance!;
        var owner = ball.Owner as SoccerPlayer;
        if (owner == holder)
        {
            wasShooting = owner is { State: PlayerState.Shooting };
            return;
        }
        if (holder is { } kicker)
        {
            released = ball.Position;
            if (kicker.ParentTeam == side && wasShooting)
            {
                Shoots(kicker, side);
            }
        }
        if (owner is not null)
        {
            bool passed = ball.PreviousOwner is { } passer && passer.ParentTeam == owner.ParentTeam && passer != owner;
            way =
                !passed ? "a ball won or come back"
                : Vector3.Distance(released.Flat(), owner.Position.Flat()) < LongBall ? "a short pass"
                : "a long ball";
            since = now;
        }
        holder = owner;
    }

    void Shoots(SoccerPlayer kicker, Team side)
    {
        shot = way + (now - since < AtOnce ? " and a shot at once" : " and a run");
        float goal = side.FieldSide == FieldSide.Left ? Sheet.HalfLength : -Sheet.HalfLength;
        if (MathF.Abs(goal - kicker.Position.X) > 45)
        {
            return;
        }
        shots++;
        foreach (var mate in side.Players)
        {
            if (
                mate is not null
                && mate != kicker
                && MathF.Abs(goal - mate.Position.X) < AreaDepth
                && MathF.Abs(mate.Position.Z) < AreaHalfWidth
            )
            {
                accompanied++;
                return;
            }
        }
    }

    public void Print(string whose)
    {
        Console.WriteLine(
            $"goals of {whose}; a team-mate in the area at {100 * accompanied / Math.Max(1, shots)} % of shots"
        );
        foreach (var (how, count) in ways.OrderByDescending(w => w.Value))
        {
            Console.WriteLine($"  {count, 4} {how}");
        }
    }
}
