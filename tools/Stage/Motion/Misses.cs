namespace Strikora.Stage;

/// <summary>The ball leaves by somebody who doesn't touch it.</summary>
sealed class Misses : PitchJudge
{
    /// <summary>A hand's breadth.</summary>
    const float Limit = .3f;

    /// <summary>Whoever does one of these has lost the ball to an opponent.</summary>
    static readonly string[] loses = ["stagger", "fall"];

    /// <summary>In units a frame. A slower ball was left lying.</summary>
    const float Leaves = .1f;

    BallOwner? owner;

    /// <summary>Who let it go in the last frame without touching it. The next one tells whether it leaves.</summary>
    (Man Man, float Gap, Limb Limb)? missed;

    public override string Kind => "misses";

    public override void Watch(Footage seen)
    {
        if (missed is { } last && seen.Ball.Step.Length() > Leaves)
        {
            var (man, gap, limb) = last;
            string part = $"{limb}".ToLowerInvariant();
            Tell(seen, seen.Ball.Before, gap, $"the ball leaves {man.Name} {Length(gap)} from his {part}, {man.Doing}");
        }
        missed = null;
        var now = Ball.Instance?.Owner;
        if (now is null && owner is SoccerPlayer kicker && seen.HasPast && !seen.IsCut && !seen.WasCut)
        {
            JudgeTouch(seen, kicker);
        }
        owner = now;
    }

    void JudgeTouch(Footage seen, SoccerPlayer kicker)
    {
        var toucher = seen.Men.FirstOrDefault(man => man.Player == kicker);
        if (toucher is not null && loses.Any(toucher.Doing.Contains))
        {
            toucher =
                seen.Men.Where(man => man.Player.ParentTeam != kicker.ParentTeam)
                    .MinBy(man => man.GapTo(seen.Ball.Before, seen.Ball.Now).Gap)
                ?? toucher;
        }
        if (toucher is null || !Footage.Shows(seen.Ball.Before))
        {
            return;
        }
        var (gap, limb) = toucher.GapTo(seen.Ball.Before, seen.Ball.Now);
        if (gap > Limit)
        {
            missed = (toucher, gap, limb);
        }
    }
}
