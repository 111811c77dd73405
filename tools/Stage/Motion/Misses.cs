namespace Strikora.Stage;

/// <summary>
/// The ball leaves by somebody who doesn't touch it: by whoever has played it, or has won it from another. What a whistle
/// takes from a man only rolls out.
/// </summary>
sealed class Misses : PitchJudge
{
    /// <summary>A hand's breadth.</summary>
    const float Limit = .3f;

    /// <summary>In units a frame. A slower ball was left lying.</summary>
    const float Leaves = .1f;

    BallOwner? owner;

    /// <summary>Who sent it off in the last frame without touching it. The next one tells whether it leaves.</summary>
    (Man Man, float Gap, Limb Limb)? missed;

    public override string Kind => "misses";

    public override void Watch(Footage seen)
    {
        bool isStruck = Ball.Instance is { IsMoving: true };
        if (missed is var (man, gap, limb) && isStruck && seen.Ball.Step.Length() > Leaves)
        {
            string part = $"{limb}".ToLowerInvariant();
            Tell(seen, seen.Ball.Before, gap, $"the ball leaves {man.Name} {Length(gap)} from his {part}, {man.Doing}");
        }
        missed = null;
        var now = Ball.Instance?.Owner;
        if (now is null && owner is not null && seen.HasPast && !seen.IsCut && !seen.WasCut)
        {
            JudgeTouch(seen, Ball.Instance?.PreviousOwner);
        }
        owner = now;
    }

    void JudgeTouch(Footage seen, BallOwner? who)
    {
        if (seen.Men.FirstOrDefault(man => man.Player == who) is not { } man || !Footage.Shows(seen.Ball.Before))
        {
            return;
        }
        var (gap, limb) = man.GapTo(seen.Ball.Before, seen.Ball.Now);
        if (gap > Limit)
        {
            missed = (man, gap, limb);
        }
    }
}
