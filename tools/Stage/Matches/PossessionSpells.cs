namespace Strikora.Stage;

/// <summary>
/// Measures how long each team keeps the ball, and how the team loses it. A spell of possession begins when a player has
/// kept the ball for a moment or has received a pass. It goes on if the ball only bounces off an opponent.
/// </summary>
sealed class PossessionSpells
{
    /// <summary>Seconds for which a player must have the ball to control it.</summary>
    const float MinControlSeconds = .5f;

    /// <summary>
    /// Seconds of possession up to which a tackle counts as immediate, since the player had no chance to play on.
    /// </summary>
    const float MaxSecondsToImmediateTackle = 1;

    const float MinLongPassDistance = 40;

    /// <summary>What one team has done with the ball in its current spell of possession.</summary>
    sealed class TeamSpell
    {
        public int PassCount;
        public string LossReason = "";
        public double StartTime;
    }

    readonly Dictionary<string, int> lossReasons = [];
    readonly List<int> passes = [];
    readonly List<double> spellSeconds = [];
    readonly Dictionary<Team, TeamSpell> spellsByTeam = [];
    Team? team;
    SoccerPlayer? holder;
    SoccerPlayer? lastHolder;
    PlayerState lastHolderState;
    Vector3 kickPosition;
    double heldSeconds;
    double currentTime;
    bool hasReceivedPass;
    bool isPlayStopped;
    int changes;
    int changesIncludingBriefTouches;
    Team? lastTouchTeam;

    public Func<Team, bool> IsTeamCounted { get; init; } = _ => true;

    public void BeginMatch()
    {
        lastTouchTeam = null;
        spellsByTeam.Clear();
        team = null;
        holder = null;
        lastHolder = null;
    }

    /// <summary>To be called in every frame of the match.</summary>
    public void Watch(Game match, float time)
    {
        if (!match.IsPlaying)
        {
            if (!isPlayStopped && team is { } side)
            {
                SpellOf(side).LossReason = match.StoppageReason ?? "a stoppage";
            }
            isPlayStopped = true;
            holder = null;
            lastHolder = null;
            return;
        }
        isPlayStopped = false;
        currentTime += time;
        var owner = Ball.Instance!.Owner as SoccerPlayer;
        if (owner == holder)
        {
            if (holder is not null)
            {
                heldSeconds += time;
                lastHolderState = holder.State;
                kickPosition = holder.Position;
                if (heldSeconds >= MinControlSeconds)
                {
                    StartSpell(holder.ParentTeam);
                }
            }
            return;
        }
        if (holder is not null)
        {
            RecordLoss(holder);
        }
        if (owner is not null)
        {
            RecordNewHolder(owner);
        }
        holder = owner;
        heldSeconds = 0;
    }

    TeamSpell SpellOf(Team side) => spellsByTeam.TryGetValue(side, out var known) ? known : spellsByTeam[side] = new();

    void RecordLoss(SoccerPlayer player)
    {
        lastHolder = player;
        SpellOf(player.ParentTeam).LossReason = lastHolderState switch
        {
            _ when player.IsGoalkeeper => "a goalkeeper's kick or throw",
            PlayerState.Passing => "a pass",
            PlayerState.Shooting => "a shot",
            _ when heldSeconds < MaxSecondsToImmediateTackle => hasReceivedPass
                ? "tackled at once after a pass"
                : "tackled at once after winning it",
            _ => "tackled",
        };
    }

    void RecordNewHolder(SoccerPlayer player)
    {
        changesIncludingBriefTouches += lastTouchTeam is not null && lastTouchTeam != player.ParentTeam ? 1 : 0;
        lastTouchTeam = player.ParentTeam;
        hasReceivedPass = lastHolder is { } passer && passer != player && passer.ParentTeam == player.ParentTeam;
        if (hasReceivedPass)
        {
            StartSpell(player.ParentTeam);
            SpellOf(player.ParentTeam).PassCount++;
        }
        else if (
            lastHolder is { } loser
            && loser.ParentTeam != player.ParentTeam
            && SpellOf(loser.ParentTeam).LossReason == "a pass"
        )
        {
            SpellOf(loser.ParentTeam).LossReason =
                Vector3.Distance(kickPosition, player.Position) > MinLongPassDistance ? "a long pass" : "a short pass";
        }
    }

    void StartSpell(Team side)
    {
        if (side == team)
        {
            return;
        }
        if (team is { } loser)
        {
            changes++;
            var spell = SpellOf(loser);
            if (IsTeamCounted(loser))
            {
                passes.Add(spell.PassCount);
                spellSeconds.Add(currentTime - spell.StartTime);
                lossReasons[spell.LossReason] = lossReasons.GetValueOrDefault(spell.LossReason) + 1;
            }
        }
        team = side;
        SpellOf(side).PassCount = 0;
        SpellOf(side).StartTime = currentTime;
    }

    public void Print(string team)
    {
        if (passes.Count == 0)
        {
            return;
        }
        double Share(int count) => 100.0 * count / passes.Count;
        Console.WriteLine(
            FormattableString.Invariant(
                $"{team}: the ball changes teams {60 * changes / currentTime:0.0} times a minute, or counting every touch {60 * changesIncludingBriefTouches / currentTime:0.0}; {Share(passes.Count(p => p == 0)):0} % of spells have no pass, {Share(passes.Count(p => p >= 2)):0} % two or more; on average {passes.Average():0.0} passes in {spellSeconds.Average():0.0} s"
            )
        );
        Console.WriteLine("  % of spells end by");
        foreach (var (how, count) in lossReasons.OrderByDescending(l => l.Value))
        {
            Console.WriteLine(FormattableString.Invariant($"  {Share(count), 4:0} {how}"));
        }
    }
}
