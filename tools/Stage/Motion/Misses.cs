namespace Strikora.Stage;

/// <summary>The ball leaves by somebody who doesn't touch it.</summary>
sealed class Misses : PitchJudge
{
    /// <summary>A hand's breadth.</summary>
    const float Limit = .3f;

    /// <summary>Whoever does one of these has been tackled.</summary>
    static readonly string[] loses = ["stagger", "fall"];

    /// <summary>In units a frame. A slower ball was left lying.</summary>
    const float Leaves = .1f;

    BallOwner? owner;

    /// <summary>
    /// Who let it go in the last frame without touching it, and whether an opponent did. The next one tells whether it leaves,
    /// and whether he was tackled.
    /// </summary>
    (Man Man, float Gap, Limb Limb, bool IsWon)? missed;

    public override string Kind => "misses";

    public override void Watch(Footage seen)
    {
        if (missed is var (man, gap, limb, isWon) && seen.Ball.Step.Length() > Leaves && !(isWon && HasLost(man)))
        {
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

    static bool HasLost(Man man) => loses.Any(man.Doing.Contains);

    void JudgeTouch(Footage seen, SoccerPlayer kicker)
    {
        if (seen.Men.FirstOrDefault(man => man.Player == kicker) is not { } man || !Footage.Shows(seen.Ball.Before))
        {
            return;
        }
        var (gap, limb) = Touch(man);
        if (gap > Limit)
        {
            bool isWon = seen.Men.Any(other =>
                other.Player.ParentTeam != kicker.ParentTeam && Touch(other).Gap <= Limit
            );
            missed = (man, gap, limb, isWon);
        }

        (float Gap, Limb Limb) Touch(Man man) => man.GapTo(seen.Ball.Before, seen.Ball.Now);
    }
}
