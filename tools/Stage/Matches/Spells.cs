namespace Strikora.Stage;

/// <summary>
/// Measures how long each team keeps the ball, and how it loses it. A team's spell begins when one of its players has
/// kept the ball for a moment or has received a pass. A ball that only bounces off somebody changes nothing.
/// </summary>
sealed class Spells
{
    /// <summary>Seconds for which a player must have the ball to control it.</summary>
    const float UnderControl = .5f;

    /// <summary>
    /// Seconds of possession up to which a tackle counts as immediate, since the player had no chance to play on.
    /// </summary>
    const float AtOnce = 1;

    const float LongBall = 40;

    /// <summary>What one team has done with the ball in its current spell.</summary>
    sealed class Side
    {
        public int Passes;
        public string Loss = "";
        public double Since;
    }

    readonly Dictionary<string, int> losses = [];
    readonly List<int> passes = [];
    readonly List<double> lengths = [];
    readonly Dictionary<Team, Side> sides = [];
    Team? team;
    SoccerPlayer? holder;
    SoccerPlayer? before;
    PlayerState lastState;
    Vector3 kickedFrom;
    double heldFor;
    double now;
    bool wasPassed;
    bool isStopped;
    int changes;
    int touches;
    Team? lastTouch;

    /// <summary>Whether the spells of a team are counted.</summary>
    public Func<Team, bool> Counts { get; init; } = _ => true;

    public void Begin()
    {
        lastTouch = null;
        sides.Clear();
        team = null;
        holder = null;
        before = null;
    }

    /// <summary>To be called in every frame of the match.</summary>
    public void Watch(Game match, float time)
    {
        if (!match.IsPlaying)
        {
            if (!isStopped && team is { } side)
            {
                Of(side).Loss = match.Stoppage ?? "a stoppage";
            }
            isStopped = true;
            holder = null;
            before = null;
            return;
        }
        isStopped = false;
        now += time;
        var owner = Ball.Instance!.Owner as SoccerPlayer;
        if (owner == holder)
        {
            if (holder is not null)
            {
                heldFor += time;
                lastState = holder.State;
                kickedFrom = holder.Position;
                if (heldFor >= UnderControl)
                {
                    Gets(holder.ParentTeam);
                }
            }
            return;
        }
        if (holder is not null)
        {
            LetsGo(holder);
        }
        if (owner is not null)
        {
            Receives(owner);
        }
        holder = owner;
        heldFor = 0;
    }

    Side Of(Team side) => sides.TryGetValue(side, out var known) ? known : sides[side] = new();

    void LetsGo(SoccerPlayer man)
    {
        before = man;
        Of(man.ParentTeam).Loss = lastState switch
        {
            _ when man.IsGoalkeeper => "a goalkeeper's kick or throw",
            PlayerState.Passing => "a pass",
            PlayerState.Shooting => "a shot",
            _ when heldFor < AtOnce => wasPassed ? "tackled at once after a pass" : "tackled at once after winning it",
            _ => "tackled",
        };
    }

    void Receives(SoccerPlayer man)
    {
        touches += lastTouch is not null && lastTouch != man.ParentTeam ? 1 : 0;
        lastTouch = man.ParentTeam;
        wasPassed = before is { } passer && passer != man && passer.ParentTeam == man.ParentTeam;
        if (wasPassed)
        {
            Gets(man.ParentTeam);
            Of(man.ParentTeam).Passes++;
        }
        else if (before is { } loser && loser.ParentTeam != man.ParentTeam && Of(loser.ParentTeam).Loss == "a pass")
        {
            Of(loser.ParentTeam).Loss =
                Vector3.Distance(kickedFrom, man.Position) > LongBall ? "a long pass" : "a short pass";
        }
    }

    void Gets(Team side)
    {
        if (side == team)
        {
            return;
        }
        if (team is { } loser)
        {
            changes++;
            var spell = Of(loser);
            if (Counts(loser))
            {
                passes.Add(spell.Passes);
                lengths.Add(now - spell.Since);
                losses[spell.Loss] = losses.GetValueOrDefault(spell.Loss) + 1;
            }
        }
        team = side;
        Of(side).Passes = 0;
        Of(side).Since = now;
    }

    public void Print(string whose)
    {
        if (passes.Count == 0)
        {
            return;
        }
        double Share(int count) => 100.0 * count / passes.Count;
        Console.WriteLine(
            FormattableString.Invariant(
                $"{whose}: the ball changes teams {60 * changes / now:0.0} times a minute, or counting every touch {60 * touches / now:0.0}; {Share(passes.Count(p => p == 0)):0} % of spells have no pass, {Share(passes.Count(p => p >= 2)):0} % two or more; on average {passes.Average():0.0} passes in {lengths.Average():0.0} s"
            )
        );
        Console.WriteLine("  % of spells end by");
        foreach (var (how, count) in losses.OrderByDescending(l => l.Value))
        {
            Console.WriteLine(FormattableString.Invariant($"  {Share(count), 4:0} {how}"));
        }
    }
}
