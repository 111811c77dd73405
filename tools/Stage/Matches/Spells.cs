namespace Strikora.Stage;

/// <summary>
/// How long each side keeps the ball, and how it loses it. A side has it once one of its men has kept it for a moment, or a
/// team-mate has got his pass: a ball that only bounces off somebody changes nothing.
/// </summary>
sealed class Spells
{
    /// <summary>Seconds after which an onlooker says: he has it.</summary>
    const float UnderControl = .5f;

    /// <summary>Who is tackled sooner than this after a pass never had a chance to play on.</summary>
    const float AtOnce = 1;

    const float LongBall = 40;

    /// <summary>A side's way with the ball since it got it.</summary>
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

    /// <summary>Whose spells are told.</summary>
    public Func<Team, bool> Counts { get; init; } = _ => true;

    public void Begin()
    {
        lastTouch = null;
        sides.Clear();
        team = null;
        holder = null;
        before = null;
    }

    /// <summary>Every frame of the match.</summary>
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
            _ when man.IsGoalkeeper => "a keeper's ball",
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
                $"{whose}: the ball changes sides {60 * changes / now:0.0} times a minute, with every touch {60 * touches / now:0.0}; {Share(passes.Count(p => p == 0)):0} % of spells have no pass, {Share(passes.Count(p => p >= 2)):0} % two and more, {passes.Average():0.0} on average, in {lengths.Average():0.0} s"
            )
        );
        Console.WriteLine("  % of spells end by");
        foreach (var (how, count) in losses.OrderByDescending(l => l.Value))
        {
            Console.WriteLine(FormattableString.Invariant($"  {Share(count), 4:0} {how}"));
        }
    }
}
